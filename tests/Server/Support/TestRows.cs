using System.Runtime.CompilerServices;
using Zelk.Tables;

namespace Zelk.Server.Tests;

/// <summary>The few rows that the server needs to play, with small round numbers. All other tables are empty.</summary>
internal sealed class TestRows : ITableHost
{
    private static readonly Dictionary<string, string> tables = new()
    {
        ["AttributeTableData"] = """[{"ID":9,"Name":"Attack","Power":2}]""",
        ["AvatarTableData"] = """
            [{"ID":5001,"Type":1,"UnlockCondition":{"id":0,"value":1},"UnlockCost":{}},
             {"ID":5006,"Type":1,"UnlockCondition":{"id":2,"value":1},"UnlockCost":{"id":2,"count":100}},
             {"ID":5101,"Type":2,"UnlockCondition":{"id":0,"value":1},"UnlockCost":{}}]
            """,
        ["Character_Level"] = """[{"ID":1,"Exp":10},{"ID":2,"Exp":20,"Rewards":[{"id":2,"count":5}]},{"ID":3,"Exp":30},{"ID":4,"Exp":40}]""",
        ["ConstValueTableData"] = """
            [{"ID":3,"IntValue":60},{"ID":22,"IntValue":5},{"ID":95,"IntValue":24},{"ID":9,"IntArray":[0,60]},{"ID":38,"IntArray":[20,40]},
             {"ID":73,"IntValue":3},{"ID":139,"IntValue":100},{"ID":151,"IntValue":1},
             {"ID":18,"IDTripleValue":[{"id":1,"value":{"id":14,"value":2}}]},
             {"ID":24,"IDValueArray":[{"id":10,"value":1}]},
             {"ID":25,"IntValue":10,"IDValueArray":[{"id":6,"value":1}]},{"ID":155,"IDValueArray":[{"id":2,"value":10},{"id":2,"value":90}]},
             {"ID":72,"IntValue":5,"IDValueArray":[{"id":5,"value":1}]},{"ID":154,"IDValueArray":[{"id":2,"value":10},{"id":2,"value":40}]},
             {"ID":78,"IntArray":[1]},{"ID":79,"IntArray":[2]},{"ID":80,"IntArray":[4]}]
            """,
        ["Equip_Break"] = """[{"ID":1000,"UpCondition":2,"PropID":15,"PropNum":5}]""",
        ["Equip_Forging"] = """[{"ID":1,"Quality":1,"RandomColour":[],"RandomMax":100,"RandomNum":[{"id":60,"value":1}],"PropID":13,"Num":1,"CostCoin":7}]""",
        ["Equip_ForgingRing"] = """[{"ID":1000,"Level":1,"Condition":100}]""",
        ["Equip_GemRing"] = """[{"ID":1000,"Level":1,"Condition":3}]""",
        ["Equip_Upgrade"] = """
            [{"ID":1,"Group":1,"Level":1,"CardCost":1001,"CardNum":2,"CoinCost":40},{"ID":2,"Group":1,"Level":2,"CardCost":1001,"CardNum":3,"CoinCost":60},
             {"ID":3,"Group":1,"Level":3}]
            """,
        ["Equip_Wash"] = """[{"ID":1,"Quality":1,"Position":1,"Weight":1,"Type":9,"Num":4,"Random":[{"range":{"min":500,"max":500},"weight":1}]}]""",
        ["Equip_WashRing"] = """[{"ID":1000,"Level":1,"Condition":9}]""",
        ["Hero_Grow"] = """
            [{"ID":1,"Type":6,"Level":1,"CostProp":{"id":12,"count":3},"CostCoin":50},{"ID":2,"Type":6,"Level":2,"CostProp":{"id":12,"count":4},"CostCoin":70}]
            """,
        ["Hero_Hero"] = """
            [{"ID":1006,"GrowID":6,"StarID":6,"UnlockType":1},{"ID":1001,"GrowID":6,"StarID":6,"UnlockType":2,"UnlockCost":500},
             {"ID":1002,"GrowID":6,"StarID":6,"UnlockType":5,"UnlockCost":2}]
            """,
        ["Hero_Upgrade"] = """[{"ID":1,"Group":6,"Level":1,"UpTime":1,"UpCost":{"id":1106,"count":2},"StarCost":{"id":11,"count":5}}]""",
        ["MainStageChapterTableData"] = """
            [{"ID":101,"Mode":1,"StageID":1,"SubStageID":1,"ChapterID":1,"Attributes":[],"MapAttributes":[],"RoomAssetNames":[]},
             {"ID":102,"Mode":1,"StageID":1,"SubStageID":2,"ChapterID":3,"Attributes":[],"MapAttributes":[],"RoomAssetNames":["Yard"]},
             {"ID":103,"Mode":1,"StageID":1,"SubStageID":2,"ChapterID":4,"Attributes":[],"MapAttributes":[],"RoomAssetNames":["Yard"]}]
            """,
        ["MainStageTableData"] = """
            [{"ID":1,"Mode":1,"StageID":1,"SubStageID":1,"AdTurn":[],"DropItem":[]},{"ID":2,"Mode":1,"StageID":1,"SubStageID":2,"AdTurn":[],"DropItem":[{"id":1,"value":100},{"id":12,"value":5}]},
             {"ID":3,"Mode":2,"StageID":1,"SubStageID":1,"AdTurn":[],"DropItem":[]},{"ID":4,"Mode":3,"StageID":1,"SubStageID":1,"AdTurn":[],"DropItem":[]}]
            """,
        ["ModuleUnlockTableData"] = """[{"ID":1002,"UnlockType":2,"UnlockChapter":102},{"ID":1022,"UnlockType":2,"UnlockLevel":2}]""",
        ["Name_Name"] = """[{"ID":1,"fn1":"Moss","fn2":"Moss","fn3":"Moss","fn4":"Moss","fn5":"Moss","sn1":"fox","sn2":"fox","sn3":"fox","sn4":"fox","sn5":"fox"}]""",
        ["Props_Props"] = """
            [{"ID":5,"ItemType":3},{"ID":6,"ItemType":3},{"ID":10,"ItemType":3},{"ID":11,"ItemType":3},{"ID":12,"ItemType":3},{"ID":13,"ItemType":3},{"ID":14,"ItemType":3},
             {"ID":15,"ItemType":3},{"ID":17,"ItemType":3},{"ID":18,"ItemType":3},{"ID":1001,"ItemType":3},{"ID":1106,"ItemType":3},{"ID":2101,"ItemType":3},
             {"ID":3103,"ItemType":5,"ItemSubtype":1,"Level":3},{"ID":4001,"ItemType":6},
             {"ID":1010101,"ItemType":7,"EquipType":1,"WeaponType":1,"GrowUp":1,"Quality":1,"BasicAttribute":{"id":9,"value":20}},
             {"ID":1010201,"ItemType":7,"EquipType":1,"WeaponType":2,"GrowUp":1,"Quality":1,"BasicAttribute":{"id":9,"value":20}}]
            """,
        ["RechargeTableData"] = """[{"ID":1,"Coin":60,"ProductID":"coins.60"}]""",
        ["RingBoxTableData"] = """
            [{"ID":101,"Type":1,"Position":1,"Weight":1,"Reward":{"id":17,"value":1}},{"ID":102,"Type":1,"Position":2,"Weight":1,"Reward":{"id":17,"value":2}},
             {"ID":201,"Type":2,"Position":1,"Weight":1,"Reward":{"id":18,"value":3}}]
            """,
        ["RingStarTableData"] = """
            [{"ID":1,"BuffGroup":101,"BuffLevel":0,"SpecialNum":[1],"RingCost1":{"id":2101,"value":1},"RingCost2":{"id":18,"value":1},"RingBreak":1},
             {"ID":2,"BuffGroup":101,"BuffLevel":1,"SpecialNum":[1],"RingCost1":{},"RingCost2":{}}]
            """,
        ["RingTableData"] = """
            [{"ID":101,"RingGrowTeamId":2,"RingStarGroupId":101,"ActivationType":1004,"ActivationNum":1,"Cost":{"id":2101,"value":5}},
             {"ID":102,"RingGrowTeamId":2,"RingStarGroupId":101,"ActivationType":1021,"ActivationNum":2,"Cost":{"id":2101,"value":5}}]
            """,
        ["RingUpgradeTableData"] = """
            [{"ID":1,"GrowTeam":2,"RingLevel":0,"NeedExp":3,"CostProp":{"id":17,"value":1},"CostCoin":10,"BreakCost":{"id":18,"value":1}},
             {"ID":2,"GrowTeam":2,"RingLevel":1,"NeedExp":3,"CostProp":{"id":17,"value":1},"CostCoin":10,"BreakCost":{"id":18,"value":1}}]
            """,
        ["Rune_Box"] = """[{"ID":1,"Group":1,"Weight":1,"Limit":2,"RewardItem":{"id":13,"count":1}}]""",
        ["Rune_General"] = """[{"ID":1,"Group":20000,"Level":1,"PropID":{"id":10,"count":3},"CostCoin":80}]""",
        ["RunesWeaponGrowupCostTableData"] = """[{"ID":1,"Upgrade":1,"NeedLevel":1,"CostCoin":60},{"ID":2,"Upgrade":2,"NeedLevel":1,"CostCoin":90}]""",
        ["RunesWeaponGrowupTableData"] = """[{"ID":1,"Group":1,"Level":1,"Attr":{"id":9,"value":3}},{"ID":2,"Group":1,"Level":2,"Attr":{"id":9,"value":6}}]""",
        ["RunesWeaponTableData"] = """[{"ID":1,"Group":1,"GrowID":1}]""",
    };

    public static string Read(string table) => tables.GetValueOrDefault(table, "[]");

    public void LogError(string message)
    {
    }

    [ModuleInitializer]
    internal static void Register()
    {
        TableDataSystem.Host = new TestRows();
        TableDataSystem.Event_OnLoadOneTableData += Read;
    }
}
