/*
 * Finds screens that stay out of date when a request was carried out but its answer got lost. For
 * each case of Screens the test reads the panel before the request, after the line has come back,
 * and once more when opened afresh from home; the last two must agree. Read turns a panel and the
 * bar of possessions into lines of text, Settle waits until network and windows are quiet, and
 * Less words the difference. Cases run on one account, one after the other, so earlier requests
 * shape what later ones find.
 */
using System.Text.RegularExpressions;
using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Frames;
using Zelk.Objects;
using Zelk.Tables;
using Zelk.Texts;
using EquipType = Zelk.Tables.EquipType;

namespace Zelk.Game.Tests.Requests;

/// <summary>What is on the screen is what the server holds.</summary>
public sealed partial class ScreensAfterReturnTests : PlayTest
{
    private const long Plenty = 1_000_000;
    private const int Hero = 1006;
    private const int WeekPack = 2001;

    [Fact]
    public void An_open_screen_shows_after_a_return_what_a_fresh_one_shows()
    {
        PlayAsGuest();
        Earn("chapter openAllChapter");
        foreach (var item in (int[])[4, 1, 2, 10, 11, 12, 13, 17, 18, 25, 4101, 3101, .. Enumerable.Range(1101, 8), .. MagicRingModel.AllGameDataList.Select(static ring => 2000 + ring.ID)])
            Earn($"item gain {item} {Plenty}");
        Earn("item gain 1010204 5");
        NetworkSystem.Send(new RingActiveReq { RingId = MagicRingModel.AllGameDataList[0].ID });
        Return();
        MagicRingModel.SetCurMagic(MagicRingModel.AllGameDataList[0].ID);

        // Collects the failures of all cases, so that one bad screen doesn't hide the others.
        var stale = new List<string>();
        foreach (var (panel, show, request) in Screens())
        {
            show();
            Settle();
            var before = Read(panel);
            // Must be armed before sending. The server carries the request out, but the client
            // learns of it only through the login that follows.
            Server.Switches.LoseAnswerTo(Zelk.Protocol.ProtocolRegistry.NumberOf(request));
            NetworkSystem.Send(request);
            // Without this wait Settle could find the line still open and read the panel before
            // the break.
            Until("the cut", static () => !NetworkSystem.IsOpen);
            Settle();
            var after = Read(panel);
            // Leaves the panel, so that show opens it anew and fresh is built from the current
            // data.
            GoHome();
            show();
            Settle();
            var fresh = Read(panel);
            // If the request changed nothing visible, a stale screen would look right too, so such
            // a case counts as a failure of its own.
            if (before.SequenceEqual(fresh)) stale.Add($"{panel} has nothing to show of {request.Descriptor.Name}");
            if (!after.SequenceEqual(fresh)) stale.Add($"{panel} shows {string.Join(", ", Less(after, fresh))} instead of {string.Join(", ", Less(fresh, after))}");
            GoHome();
        }
        Assert.True(stale.Count == 0, string.Join('\n', stale));
    }

    /// <summary>
    /// Runs lazily: IDs taken from the models are read when the case's turn comes. Panel must be
    /// the name under which the screen runs, as ReadAlone looks it up by that. Some panels come
    /// twice with another view and request.
    /// </summary>
    private static IEnumerable<(string Panel, Action Show, IMessage Request)> Screens()
    {
        yield return (nameof(HeroGrowUI), static () => UISystem.Show<HeroGrowUI>(), new HeroLvUpReq { Id = Hero });
        yield return (nameof(HeroGrowUI), HeroGrowUI.ShowStars, new HeroStarLvUpReq { Id = Hero });
        yield return (nameof(HeroUI), static () => UISystem.Show<HeroUI>(), new HeroLvUpReq { Id = Hero });
        yield return (nameof(RunesUI), RunesUI.ShowWeaponRunes, new WeaponSlotOutLevelUpReq { WeaponSlotOutGroupId = 1 });
        yield return (nameof(RunesUI), RunesUI.ShowGeneralRunes, new BigTalentLvUpReq { BigTalentId = RunesModel.GeneralRuneGameData.Keys.First() });
        yield return (nameof(RingUpgradeUI), static () => UISystem.Show<RingUpgradeUI>(), new RingLvUpReq { RingId = MagicRingModel.AllGameDataList[0].ID });
        yield return (nameof(RingUpStarUI), static () => UISystem.Show<RingUpStarUI>(), new RingStarLvUpReq { RingId = MagicRingModel.AllGameDataList[0].ID });
        yield return (nameof(MagicRingBoxUI), static () => UISystem.Show<MagicRingBoxUI>(), new RingDrawAwardReq());
        yield return (nameof(RunesBoxUI), static () => UISystem.Show<RunesBoxUI>(), new OpenTalentBoxReq { IsFree = true });
        yield return (nameof(EquipBoxUI), static () => UISystem.Show<EquipBoxUI>(), new OpenEquipBoxReq { Id = EquipBoxGameData.GoldBox, Type = 1 });
        yield return (nameof(HeroBoxUI), static () => UISystem.Show<HeroBoxUI>(), new HeroBoxOpenReq { HeroBoxId = 1001 });
        yield return (nameof(GoldTouchUI), static () => UISystem.Show<GoldTouchUI>(), new CoinDoubleReq { Times = 1 });
        yield return (nameof(BuyActionPointUI), static () => UISystem.Show<BuyActionPointUI>(), new BuyEnergyReq());
        yield return (nameof(UserInfoUI), static () => UISystem.Show<UserInfoUI>(), new UpdateNickNameReq { NickName = "Fern" });
        // Here a plain gain of items stands in place of an action of the screen itself; it changes
        // what the list has to show.
        yield return (nameof(SmelterUI), static () => SmelterUI.Open(SmelterOperateType.eEquipRecycle), new GMCommandReq { Command = "item gain 1010204 2" });
        yield return (nameof(SmelterUI), static () => SmelterUI.Open(SmelterOperateType.ePropsCombine), new GMCommandReq { Command = "item gain 3102 7" });
        yield return (nameof(StoveUI), static () => UISystem.Show<StoveUI>()?.InitSelelctToggle(ModuleName.EquipForging), new EquipForgeReq { Id = EquipModel.WornEquipDict[EquipType.Weapon].instanceID });
        yield return (nameof(WeekAndMonthGiftUI), static () => UISystem.Show<WeekAndMonthGiftUI>(), new GiftBuyReq { GiftId = WeekPack });
        yield return (nameof(WelfareUI), static () => UISystem.Show<WelfareUI>()?.ToToggleType(WelfareUI.OperateType.eVevozGive), new ChapterAwardReceiveReq { ChapterAwardId = ActivityModel.StageGiftGameDatas[0].TableData.ID });
        yield return (nameof(WelfareUI), static () => UISystem.Show<WelfareUI>()?.ToToggleType(WelfareUI.OperateType.eDaliySign), new SignReceiveRewardReq { AwardSignId = ActivityModel.DailySignDatas.Values.First().TableData.ID });
        yield return (nameof(MallUI), static () => UISystem.Show<MallUI>(), new ShopRefreshReq());
        yield return (nameof(MailUI), static () => UISystem.Show<MailUI>(), new MailReceiveAllReq());
        yield return (nameof(PrivilegeUI), static () => UISystem.Show(nameof(PrivilegeUI), ValueTuple.Create(PrivilegeDisplayIndex.Vip)), new VipExpBuyReq { VipBuyConfId = TableDataSystem.GetAllVipBuyTableData()[0].ID });
        yield return (nameof(VipBuyExpUI), static () => UISystem.Show<VipBuyExpUI>(), new VipExpBuyReq { VipBuyConfId = TableDataSystem.GetAllVipBuyTableData()[0].ID });
        yield return (nameof(SevenDayActivityUI), static () => UISystem.Show<SevenDayActivityUI>(), new SevenLoginGiftReceiveReq { SevenLoginGiftId = 1 });
        yield return (nameof(FirstRechargeUI), static () => UISystem.Show<FirstRechargeUI>(), new FirstRechargeBuyReq { GiftId = 1000 });
        yield return (nameof(MovieUI), static () => UISystem.Show<MovieUI>(), new AdvBoxReceiveReq { AdvBoxId = 1 });
        yield return (nameof(BagUI), static () => UISystem.Show<BagUI>(), new GMCommandReq { Command = "item gain 3103 7" });
    }

    // Some seconds pass between the looks.
    [GeneratedRegex(@"\d:\d\d|\d[hm]\b")]
    private static partial Regex Time();

    private static void GoHome()
    {
        // The bar is shown again after going back, because Read includes it and a missing bar
        // would look like a difference.
        UISystem.BackwardTo<HomeUI>();
        UISystem.Show<PlayerInfoPropsUI>();
    }

    // The bar of what the player owns belongs to every screen.
    private static List<string> Read(string panel) => [.. ReadAlone(panel), .. ReadAlone(nameof(PlayerInfoPropsUI))];

    private static List<string> ReadAlone(string panel)
    {
        // A panel that isn't running gives an empty list, so a screen closed by the return is
        // reported with all its lines missing.
        if (All<BaseUI>.Running.FirstOrDefault(open => open.Name == panel)?.SceneObject is not { } shown) return [];
        var labels = new List<Label>();
        shown.GetComponentsInTree(labels);
        var images = new List<Image>();
        shown.GetComponentsInTree(images);
        var buttons = new List<Button>();
        shown.GetComponentsInTree(buttons);
        // Only what can be seen is listed: texts, sprites and buttons that are switched off. A
        // button that becomes usable shows up by its line vanishing. Labels with a time anywhere
        // in them, such as "3:07" or "5h", are left out whole.
        return
        [
            .. labels.Where(static label => label.SceneObject.IsActiveInTree && label.Enabled && !Time().IsMatch(label.Text)).Select(static label => $"{label.Name()} \"{label.Text}\""),
            .. images.Where(static image => image.SceneObject.IsActiveInTree && image.Enabled && image.Sprite != null).Select(static image => $"{image.Name()} {image.Sprite!.Name}"),
            .. buttons.Where(static button => button.SceneObject.IsActiveInTree && !button.IsInteractable).Select(static button => $"{button.Name()} off"),
        ];
    }

    /// <summary>
    /// Lines of the first list that the second lacks, counting repeats: [a, a, b] less [a] gives a
    /// and b, where Except would give b alone. The result may be walked through only once, since
    /// the copy is used up on the way.
    /// </summary>
    private static IEnumerable<string> Less(List<string> all, List<string> others)
    {
        var left = others.ToList();
        return all.Where(line => !left.Remove(line));
    }

    /// <summary>
    /// The veil has to be seen first, or Settle might take the state before the break for the
    /// return.
    /// </summary>
    private void Return()
    {
        NetworkSystem.Disconnect("Debug断线测试");
        Until("the veil", static () => UISystem.IsOpen<ReconnectUI>());
        Settle();
    }

    private void Settle()
    {
        // Six seconds are the least; the wait goes on until the line is open, nothing is awaited
        // and the veil is gone.
        var end = Clock.UnscaledTime + 6;
        Until("rest", () =>
        {
            // Windows that ask or tell something are closed at each poll, as they may open late
            // and hold up the return.
            if (UISystem.IsOpen<ConfirmUI>()) Find<ConfirmUI>("confirmButton")()?.OnClick.Invoke();
            if (UISystem.IsOpen<GetItemTipsUI>()) UISystem.Get<GetItemTipsUI>()!.OnCloseButtonClick();
            return Clock.UnscaledTime >= end && NetworkSystem.IsOpen && !NetworkSystem.IsAwaitingReply && !UISystem.IsOpen<ReconnectUI>();
        });
    }
}

file static class Names
{
    /// <summary>
    /// Many objects share a name, so the parent's is put in front: "cost/num" differs from
    /// "level/num". Without a parent the text begins with the slash.
    /// </summary>
    public static string Name(this Component component) => $"{component.SceneObject.Parent?.Name}/{component.SceneObject.Name}";
}
