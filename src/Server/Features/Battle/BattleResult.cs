using Com.Zelk.Protocol;
using Zelk.Server.Features.Stages;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Battle;

/// <summary>What a battle pays: in its first room at once, else at its end.</summary>
internal sealed class BattleResult : Feature
{
    private const int CupsOfWin = 10;
    private const int PrizeBox = 1047;

    [Answers(GameProtocolNumber.CmdBattleBoxRewardReq)]
    public static Answer PayFirstRoom(Player player, BattleBoxRewardReq request)
    {
        var state = player.State<BattleState>();
        if (state.Snapshot is not { ChapterId: 0 })
            return ErrorCode.ChapterBattleDataNotStart;
        var gold = BattleBounds.FirstRoomGold(request.ItemList);
        // The client tells the whole gold each time.
        player.Gain(((int)Currency.Gold, gold - Math.Min(gold, state.FirstRoomGold)));
        state.FirstRoomGold = (int)Math.Max(state.FirstRoomGold, gold);
        Pay(player, state, [.. BattleBounds.FirstRoomItems(player, state, request.ItemList)]);
        // Its gold still flies there.
        return new Answer(ErrorCode.NoError).WithoutPushOf((int)Currency.Gold);
    }

    [Answers(GameProtocolNumber.CmdEndBattleReq)]
    public static Answer End(Player player, EndBattleReq request)
    {
        var state = player.State<BattleState>();
        if (state.Snapshot is not { } battle)
            return ErrorCode.ChapterBattleDataNotStart;
        var rooms = BattleBounds.RoomsOf(battle);
        var passed = rooms.FindIndex(room => room.ChapterID == battle.ChapterId) + 1;
        // Only who has left the last room has won.
        var isWin = request.IsWin && passed == rooms.Count;
        // The rooms before have told theirs.
        if (passed < rooms.Count)
            BattleFeature.CountKills(player, state, request.KillNum, request.KillMonsterRecords);

        var loot = BattleBounds.Loot(player, state, request.ItemList).ToList();
        Pay(player, state, loot);
        if (isWin)
        {
            loot.Add(new ItemProtocol { ItemId = (int)Currency.Cup, ItemCount = CupsOfWin });
            player.Gain(((int)Currency.Cup, CupsOfWin));
            player.Report(ConditionType.NormalChapterNum1055);
            StageFeature.Complete(player, battle.Mode, battle.Stage, battle.SubStage);
        }
        player.GainExperience(rooms.Take(passed).Sum(room => room.Exp));
        state.Fights++;
        var box = OpenPrizeBox(player, state.Fights);
        BattleFeature.Close(player);
        return Answer.With(new EndBattleResp
        {
            Exp = player.Profile.LevelExp,
            Lv = player.Profile.Level,
            ItemList = { loot },
            Stage = battle.Stage,
            SubStage = battle.SubStage,
            Hp = battle.Hp,
            FightNum = state.Fights,
            BattleBox = { box },
        });
    }

    private static void Pay(Player player, BattleState state, List<ItemProtocol> loot)
    {
        foreach (var item in loot)
            player.Gain((item.ItemId, item.ItemCount));
        StageFeature.CountDrops(player, state.Snapshot.Stage, state.Snapshot.SubStage, loot);
    }

    // Each step of the table is a number of fights after the last box.
    private static List<ItemProtocol> OpenPrizeBox(Player player, int fights)
    {
        foreach (var step in GameConfig.GetPrizeBoxData())
        {
            fights -= step;
            if (fights <= 0)
                break;
        }
        if (fights != 0 || TableDataSystem.GetSingleDrop_NewDrop(PrizeBox) is not { } drop)
            return [];
        var index = player.Draw(drop.Weight);
        var prize = new ItemProtocol { ItemId = drop.Item[index], ItemCount = drop.Num.ElementAtOrDefault(index) };
        player.Gain((prize.ItemId, prize.ItemCount));
        return [prize];
    }
}
