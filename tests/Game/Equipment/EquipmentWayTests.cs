/*
 * Plays one bow from a choice chest through wearing, levelling, forging, washing, gem inlay,
 * break-through and recycling, by pressing buttons and switching toggles. Begin logs in and hands
 * out goods, then GoToStove picks the piece, wears it and opens the stove; the ID kept in chosen
 * tells later lookups which piece is meant. Step wraps a request: it taps, waits until the model
 * shows the result, and lets AssertAgreement compare model and screens with the server's pack.
 * With isLineCut set, it also loses the answer and goes through the reconnect before it waits. A
 * second test checks that lacking materials are named on screen.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Controls;
using Zelk.Objects;
using Zelk.Tables;
using Zelk.Texts;
using EquipType = Zelk.Tables.EquipType;

namespace Zelk.Game.Tests.Equipment;

/// <summary>A piece's way through all screens, by the keys that a player presses.</summary>
public sealed class EquipmentWayTests : PlayTest
{
    private const int ChoiceChest = 4101;
    private const int Ruby = 3101;
    private const int Dew = 14;
    private const int Ore = 15;
    private const int Oak = 1010101;
    private const int FirstBreak = 10;
    private const int RuneOfAllEquipment = 30000;

    /// <summary>
    /// Read by Step. It stays false through Begin and the rune request, so the preparations run on
    /// an unbroken line.
    /// </summary>
    private bool isLineCut;
    /// <summary>
    /// Instance ID of the piece under test, set by Find; Bow and the recycling search depend on it.
    /// </summary>
    private long chosen;

    /// <summary>
    /// Looks the piece up anew at every read, because a reconnect or AssertAgreement may replace
    /// the objects in the model. Once the piece is recycled the lookup gives null, so Recycle asks
    /// EquipModel directly.
    /// </summary>
    private PropsEquipData Bow => EquipModel.GetPropsByInstanceID(chosen)!;

    [Theory]
    [InlineData(false)]
    // Each request is carried out, and its answer gets lost.
    [InlineData(true)]
    public void A_piece_goes_its_whole_way_and_screen_model_and_server_agree_at_each_step(bool isLineCut)
    {
        Begin((10, 50), (13, 50), (Dew, 50), (Ore, 50));
        NetworkSystem.Send(new BigTalentLvUpReq { BigTalentId = RuneOfAllEquipment });
        Until("the rune", static () => RunesModel.AllAttrDataDic[102] != null);
        // Set here and not earlier, so that the first request to lose its answer is the one that
        // opens the chest.
        this.isLineCut = isLineCut;
        GoToStove();
        Step(GameProtocolNumber.CmdEquipLevelUpReq, () => Press<StoveUI>("operateButton"), () => Bow.Level == 2);
        Turn<StoveUI>("forgingToggle");
        Step(GameProtocolNumber.CmdEquipForgeReq, () => Key(Rows<ForgingPanel>(Stove).Single(), "operateButton").OnClick.Invoke(), () => Bow.ForgeAttributeValue > 0);
        Turn<StoveUI>("washToggle");
        // Two washes are needed: the first fills the empty WashPropertys, the second puts its
        // result into NewWashPropertys, where it waits to be accepted or dropped.
        Step(GameProtocolNumber.CmdEquipWashReq, () => Press<StoveUI>("initRefreshButton"), () => Bow.WashPropertys.Count > 0);
        Step(GameProtocolNumber.CmdEquipWashReq, () => Press<StoveUI>("initRefreshButton"), () => Bow.NewWashPropertys.Count > 0);
        Step(GameProtocolNumber.CmdEquipWashReplaceReq, () =>
        {
            // Read before the press, since afterwards the values may already have been replaced.
            // The confirmation is pressed only when the model says that one is asked for, so the
            // random outcome of a wash doesn't matter.
            var isWorse = Bow.NeedWashConfirm;
            Press<StoveUI>("replaceButton");
            if (isWorse) Press<ConfirmUI>("confirmButton");
        }, () => Bow.NewWashPropertys.Count == 0);
        Turn<StoveUI>("stoneToggle");
        Step(GameProtocolNumber.CmdInlayGemReq, () =>
        {
            // Row 1 is the second socket, and the condition below looks at the same index in the
            // weapon's gem list.
            Key(Rows<StoneInlayListItem>(Stove)[1], "inlayButton").OnClick.Invoke();
            Press<StoneListPanel>("operateButton");
        }, () => EquipModel.StoneDic[EquipType.Weapon][1].ItemId == Ruby);

        Turn<StoveUI>("upgradeToggle");
        // Goes from level 2 to 10 in eight presses. Waiting for each level keeps a press from
        // overtaking the answer to the one before. These presses don't go through Step, so their
        // answers are not lost and no comparison follows.
        for (var level = Bow.Level; level < FirstBreak; level++)
        {
            Press<StoveUI>("operateButton");
            Until("a higher level", () => Bow.Level == level + 1);
        }
        Key(Rows<UpgradePanel>(Stove).Single(), "haloButton").OnClick.Invoke();
        Step(GameProtocolNumber.CmdEquipBreakReq, () => Press<HaloPanel>("breakButton"), () => EquipModel.BreakHaloLevel == 1);
        UISystem.Hide<HaloPanel>();
        Press<StoveUI>("closeButton");
        Recycle();
    }

    [Fact]
    public void What_is_missing_is_named_before_anything_is_asked()
    {
        // No extra materials are passed, so the player gets the common gifts but neither dew nor
        // ore.
        Begin();
        GoToStove();
        // The player would be asked whether this may be washed away.
        var better = TableDataSystem.GetAllEquip_Wash().First(row => row.Quality == Bow.Quality && row.Position == (int)EquipType.Weapon);
        Bow.RefreshNewWashAttribute([new ItemAttribute { Id = better.Type, Val = 500 }]);
        Turn<StoveUI>("washToggle");
        Press<StoveUI>("initRefreshButton");
        Until("the dew's name", () => IsNamed(Dew));
        Assert.False(UISystem.IsOpen<ConfirmUI>());

        Turn<StoveUI>("upgradeToggle");
        Key(Rows<UpgradePanel>(Stove).Single(), "haloButton").OnClick.Invoke();
        Press<HaloPanel>("breakButton");
        Until("the ore's name", () => IsNamed(Ore));

        // Compares the start of each running label with the text 1000200 filled with the item's
        // name, so words after it don't matter.
        static bool IsNamed(int item) => All<Label>.Running.Any(label => label.Text.StartsWith(TextSystem.Format(1000200, PropsBasicData.GetOne(item)!.Name)));
    }

    private static StoveUI Stove => UISystem.Get<StoveUI>()!;

    private void GoToStove()
    {
        // Expects MainUI to be open. It leaves EquipUI in place below the stove, which Shown and
        // Recycle rely on.
        UISystem.Get<MainUI>()!.ToEquipUI();
        Find();
        Step(GameProtocolNumber.CmdWearEquipReq, () =>
        {
            Icon(chosen).OnClick.Invoke();
            Press<EquipUI>("rightButton");
        }, () => Bow.isWorn);
        Press<EquipUI>("upgradeButton");
    }

    private void Find()
    {
        UISystem.Show<BagUI>();
        // The first choice in the chest is added and the chest opened. More than one piece in the
        // list means that the new one has arrived beside the starting one.
        Step(GameProtocolNumber.CmdSelectBoxOpenReq, () =>
        {
            Icon<PropsBagItem>(UISystem.Get<BagUI>()!, static icon => icon.Data?.id == ChoiceChest).OnClick.Invoke();
            Key(Rows<SelectBoxDropItem>(UISystem.Get<BagUI>()!)[0], "addButton").OnClick.Invoke();
            Key(Rows<OpenBoxUI>(UISystem.Get<BagUI>()!).Single(), "openButton").OnClick.Invoke();
        }, static () => EquipModel.EquipDataList.Count > 1);
        UISystem.Hide<BagUI>();
        // The starting piece is worn, so the first piece not worn is the one from the chest.
        chosen = EquipModel.EquipDataList.First(static piece => !piece.isWorn).instanceID;
    }

    // What is worn is spared: another bow takes its place first.
    private void Recycle()
    {
        // Puts the oak bow back on, which takes the chosen one off; the smelter list is searched
        // for the chosen one only after that has happened.
        Icon(EquipModel.EquipDataList.First(static piece => piece.id == Oak).instanceID).OnClick.Invoke();
        Press<EquipUI>("rightButton");
        Until("the other bow", () => !Bow.isWorn);
        Press<EquipUI>("smelterButton");
        Turn<SmelterUI>("equipRecycleToggle");
        Step(GameProtocolNumber.CmdEquipResolveReq, () =>
        {
            Key(Rows<SelectEquipItem>(UISystem.Get<SmelterUI>()!).Find(row => row.Data?.instanceID == chosen)!, "onClickButton").OnClick.Invoke();
            Press<SmelterUI>("operateButton");
        }, () => EquipModel.GetPropsByInstanceID(chosen) == null);
    }

    private void Step(GameProtocolNumber request, Action tap, Func<bool> isDone)
    {
        // The loss must be arranged before the tap, or the answer could arrive first.
        if (isLineCut) Server.Switches.LoseAnswerTo(request);
        tap();
        if (isLineCut)
        {
            // The order matters: the line has to be down before the dialog's button is pressed,
            // and the game has to be back, with ReconnectUI gone, before the result is judged.
            Until("the cut", static () => !NetworkSystem.IsOpen);
            Press<ConfirmUI>("confirmButton");
            Until("the game", static () => NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>());
        }
        Until($"what {request} brings", isDone);
        AssertAgreement();
    }

    /// <summary>
    /// Describes the client's state, loads the server's pack into BagModel and describes it again.
    /// A value that the client worked out differently from the server shows up as a differing line.
    /// </summary>
    private void AssertAgreement()
    {
        var known = Describe();
        var isSaid = false;
        NetworkSystem.Send(GameProtocolNumber.CmdPropsPackReq, null, data =>
        {
            BagModel.Initialize(data.Message<PropsPackResp>().Pack);
            isSaid = true;
        });
        Until("what the server says", () => isSaid);
        Assert.Equal(known, Describe());

        // Pieces are listed in model order, so a changed order counts as a difference too. Shown
        // also checks the labels against the model both times, before and after the reload.
        static string Describe() => string.Join('\n', EquipModel.EquipDataList.Select(static piece =>
                $"{piece.id} {piece.isWorn} {piece.Level} {piece.ForgeAttributeValue} {piece.BattlePower} {string.Join(',', piece.WashPropertys.Select(static wash => wash.WashPercentValue))}"))
            + $"\n{EquipModel.BattlePower} {UserInfoModel.BattlePower} {string.Join(',', EquipModel.StoneDic[EquipType.Weapon].Select(static gem => gem.ItemId))}"
            + $"\n{Shown("battlePowerText", UserInfoModel.BattlePower)} {Shown("attackValueText", new HeroAttributeData(HeroModel.CurUseHeroGameData!.ID).Attack.Value)}";
    }

    // The strength stands on the screen below all others.
    private static string Shown(string label, long value)
    {
        // Needs EquipUI to exist. The label may have words in front of the number but nothing
        // after it.
        var text = UISystem.Get<EquipUI>()!.SceneObject.FindInTree(label)!.GetComponent<Label>()!.Text;
        Assert.EndsWith($"{value}", text);
        return text;
    }

    private void Begin(params (int Item, int Count)[] materials)
    {
        PlayAsGuest();
        // Common goods come first, then those of the test. Each gift is awaited before the next
        // command goes out, so all have been answered when Begin returns.
        foreach (var (item, count) in ((int, int)[])[(4, 20_000), (1, 900_000), (1001, 500), (ChoiceChest, 1), (Ruby, 2), .. materials])
        {
            var isDone = false;
            NetworkSystem.Send(new GMCommandReq { Command = $"item gain {item} {count}" }, _ => isDone = true);
            Until("the gift", () => isDone);
        }
    }

    /// <summary>
    /// Sets the toggle's state directly instead of clicking it; the page must exist already.
    /// </summary>
    private static void Turn<T>(string toggle) where T : BaseUI =>
        TransformUtil.RecursiveFindChild(UISystem.Get<T>()!.Transform, toggle)!.GetComponent<ToggleButton>()!.IsOn = true;

    /// <summary>
    /// A row may hold something other than equipment or nothing at all, hence the type test before
    /// the ID is compared.
    /// </summary>
    private Button Icon(long piece) => Icon<EquipUIBagItem>(UISystem.Get<EquipUI>()!, row => row.Data is PropsEquipData data && data.instanceID == piece);

    private Button Icon<T>(Component screen, Predicate<T> isWanted) where T : Component
    {
        // The list may not be filled yet, so this waits for a matching row and then searches again
        // for the row to press.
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
