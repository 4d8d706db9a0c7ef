using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Controls;
using Zelk.Game.Tests.Login;
using Zelk.Objects;
using EquipType = Zelk.Tables.EquipType;

namespace Zelk.Game.Tests.Equipment;

/// <summary>A piece's way through all screens, by the keys that a player presses.</summary>
public sealed class EquipmentWayTests : PlayTest
{
    private const int ChoiceChest = 4101;
    private const int Ruby = 3101;

    [Fact]
    public void A_piece_is_found_worn_and_worked_on_and_stays_so()
    {
        Begin();
        UISystem.Show<BagUI>();
        Icon<PropsBagItem>(UISystem.Get<BagUI>()!, icon => icon.Data?.id == ChoiceChest).OnClick.Invoke();
        Key(Rows<SelectBoxDropItem>(UISystem.Get<BagUI>()!)[0], "addButton").OnClick.Invoke();
        Key(Rows<OpenBoxUI>(UISystem.Get<BagUI>()!).Single(), "openButton").OnClick.Invoke();
        Until("the weapon", () => EquipModel.EquipDataList.Count > 1);
        UISystem.Hide<BagUI>();
        var bow = EquipModel.EquipDataList.First(piece => !piece.isWorn);

        UISystem.Get<MainUI>()!.ToEquipUI();
        Icon<EquipUIBagItem>(UISystem.Get<EquipUI>()!, row => row.Data == bow).OnClick.Invoke();
        Press<EquipUI>("rightButton");
        Until("the bow in the hand", () => bow.isWorn);
        Press<EquipUI>("upgradeButton");
        Press<StoveUI>("operateButton");
        Until("a higher level", () => bow.Level == 2);
        Turn<StoveUI>("forgingToggle");
        Key(Rows<ForgingPanel>(UISystem.Get<StoveUI>()!).Single(), "operateButton").OnClick.Invoke();
        Until("the forging", () => bow.ForgeAttributeValue > 0);
        Turn<StoveUI>("washToggle");
        Press<StoveUI>("initRefreshButton");
        Until("the first attributes", () => bow.WashPropertys.Count > 0);
        Press<StoveUI>("initRefreshButton");
        Press<StoveUI>("replaceButton");
        Until("the decision", () => bow.NewWashPropertys.Count == 0 || UISystem.IsOpen<ConfirmUI>());
        if (UISystem.IsOpen<ConfirmUI>()) Press<ConfirmUI>("confirmButton");
        Until("the new attributes", () => bow.NewWashPropertys.Count == 0);
        Turn<StoveUI>("stoneToggle");
        Key(Rows<StoneInlayListItem>(UISystem.Get<StoveUI>()!)[1], "inlayButton").OnClick.Invoke();
        Press<StoneListPanel>("operateButton");
        Until("the gem", () => EquipModel.StoneDic[EquipType.Weapon][1].ItemId == Ruby);
        Press<StoveUI>("closeButton");
        AssertAgreement();
    }

    [Fact]
    public void An_answer_that_never_comes_leaves_the_stove_with_what_the_server_says()
    {
        Begin();
        UISystem.Get<MainUI>()!.ToEquipUI();
        Press<EquipUI>("upgradeButton");
        Server.Switches.CutAt(GameProtocolNumber.CmdEquipLevelUpReq);
        Press<StoveUI>("operateButton");
        Until("the cut", () => !NetworkSystem.IsOpen);
        Press<ConfirmUI>("confirmButton");
        Until("the game", () => NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>());
        Until("the stove", () => Find<StoveUI>("operateButton")() is { IsInteractable: true });
        var before = EquipModel.WornEquipDict[EquipType.Weapon].Level;
        Press<StoveUI>("operateButton");
        Until("a higher level", () => EquipModel.WornEquipDict[EquipType.Weapon].Level == before + 1);
        AssertAgreement();
    }

    private void Begin()
    {
        PlayAsGuest();
        foreach (var (item, count) in ((int, int)[])[(4, 20_000), (1, 90_000), (13, 50), (14, 50), (1001, 50), (ChoiceChest, 1), (Ruby, 2)])
        {
            var isDone = false;
            NetworkSystem.Send(new GMCommandReq { Command = $"item gain {item} {count}" }, _ => isDone = true);
            Until("the gift", () => isDone);
        }
    }

    private static void AssertAgreement()
    {
        var known = Describe();
        var isSaid = false;
        NetworkSystem.Send(GameProtocolNumber.CmdPropsPackReq, null, data =>
        {
            BagModel.Initialize(data.Message<PropsPackResp>().Pack);
            isSaid = true;
        });
        for (var i = 0; i < 4000 && !isSaid; i++)
        {
            Engine.Step(0.1f);
            Thread.Sleep(1);
        }
        Assert.Equal(known, Describe());

        static string Describe() => string.Join('\n', EquipModel.EquipDataList.Select(static piece =>
                $"{piece.id} {piece.isWorn} {piece.Level} {piece.ForgeAttributeValue} {piece.BattlePower} {string.Join(',', piece.WashPropertys.Select(static wash => wash.WashPercentValue))}"))
            + $"\n{EquipModel.BattlePower} {UserInfoModel.BattlePower} {string.Join(',', EquipModel.StoneDic[EquipType.Weapon].Select(static gem => gem.ItemId))}";
    }

    private static void Turn<T>(string toggle) where T : BaseUI =>
        TransformUtil.RecursiveFindChild(UISystem.Get<T>()!.Transform, toggle)!.GetComponent<ToggleButton>()!.IsOn = true;

    private Button Icon<T>(Component screen, Predicate<T> isWanted) where T : Component
    {
        Until("the icon", () => Rows<T>(screen).Exists(isWanted));
        return Key(Rows<T>(screen).Find(isWanted)!, "itemButton");
    }

    private static Button Key(Component part, string name) => part.SceneObject.FindInTree(name)!.GetComponent<Button>()!;

    private static List<T> Rows<T>(Component screen) where T : Component
    {
        var rows = new List<T>();
        screen.SceneObject.GetComponentsInTree(rows);
        return rows;
    }
}
