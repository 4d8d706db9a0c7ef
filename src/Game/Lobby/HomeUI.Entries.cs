/*
 * Ties the lobby's buttons to features in two lists: entries for buttons that are fields of this
 * class, and doors for buttons cloned from templates into named rows. CreateEntries fills both and
 * hooks up the events. Afterwards ShowEntries decides what plain entries and doors show, while
 * timed entries wait for homeActivityData, whose event leads to Show. Column fitting comes last,
 * since it depends on which buttons are active. The treasury's badge is worked out from the offers
 * behind it.
 */
using Zelk.Controls;
using Zelk.Layouts;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The ways into the features around the stage: their badges, locks and count-downs.</summary>
public sealed partial class HomeUI
{
    private const float ActivityInterval = 1;

    /// <summary>
    /// A refresh of one of these keys makes FollowTreasury work out the treasury's badge again. The
    /// funds and the movie are not listed, as they report through events of their own.
    /// </summary>
    private static readonly string[] treasuryBadges = [RedDotDefine.FirstRecharge, RedDotDefine.Vip, RedDotDefine.MonthCard, RedDotDefine.SuperMonthCard];

    private readonly HomeActivityData homeActivityData = new();
    private readonly List<Entry> entries = [];
    private readonly List<(Button Button, LobbyDoor Door)> doors = [];
    private ColumnLayout features = null!;
    private ColumnLayout offers = null!;
    private Button rankButton = null!;
    private Button mailButton = null!;
    private Button bagButton = null!;
    private Button chatButton = null!;
    private Button taskButton = null!;
    private Button welfareGiftButton = null!;
    private Button treasuryButton = null!;
    private Button limitTimeButton = null!;
    private Button firstRechargeButton = null!;
    private Button runeButton = null!;
    private Button closeADButton = null!;
    private Button ringButton = null!;
    private Button dailyAdBtn = null!;
    private Button monsterButton = null!;
    private Button PassportButton = null!;
    private float nextActivityUpdate;

    private sealed record Entry(Button Button, LobbyWay Way, ModuleName Module)
    {
        /// <summary>Says why when the feature is not open yet, instead of opening it.</summary>
        public bool IsGated { get; init; } = true;

        /// <summary>Not even a lock shows before the feature is open.</summary>
        public bool HidesLock { get; init; }

        /// <summary>Comes and goes with time, and shows how long it stays.</summary>
        public HomeActivityData.Activity? Activity { get; init; }
    }

    /// <summary>Shows the ways into the features that are open, or that a lock may promise.</summary>
    public void RefreshModuleUnlockState(ModuleName module)
    {
        // Buttons are switched first, because the height a column asks for follows from those that
        // are active.
        ShowEntries();
        FitColumns();
        OnTreasuryRedDot();
    }

    /// <summary>The treasury's button speaks for all offers behind it.</summary>
    public void OnTreasuryRedDot()
    {
        // While the treasury is locked its badge is left as it stands, not cleared. Each fund and
        // the movie count only when their own feature is open, so a reward the player can't reach
        // yet lights nothing.
        if (ModuleUnlockSystem.IsModuleUnlocked(ModuleName.VevozTreasury))
            RedDotManager.SetValid(RedDotDefine.Treasury, treasuryBadges.Any(RedDotManager.IsValid)
                || (FundModel.SignRedDotState && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.SignFund))
                || (FundModel.AdvRedDotState && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.AdventureFund))
                || (MovieModel.IsShowRedDot && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.WeekMovie)), false);
    }

    public void UpdateActivity()
    {
        // Sets when the next update is due, counted from now, so a late call moves the later ones
        // back instead of making them catch up.
        nextActivityUpdate = Clock.UnscaledTime + ActivityInterval;
        ShowEntries();
        OnTreasuryRedDot();
        // Raises one event for each activity, and their handler switches the timed buttons that
        // ShowEntries passed over. The columns can be fitted only after that.
        homeActivityData.UpdateActivityStatus();
        FitColumns();
    }

    private void CreateEntries()
    {
        Add(new(rankButton, LobbyWay.Rank, ModuleName.Rank) { IsGated = false }, RedDotDefine.Rank);
        Add(new(mailButton, LobbyWay.Mail, ModuleName.Mail) { IsGated = false }, RedDotDefine.Mail);
        Add(new(bagButton, LobbyWay.Bag, ModuleName.Bag), RedDotDefine.Bag);
        Add(new(chatButton, LobbyWay.Chat, ModuleName.Chat) { IsGated = false }, RedDotDefine.Chat);
        Add(new(taskButton, LobbyWay.Task, ModuleName.Task), RedDotDefine.Task);
        Add(new(welfareGiftButton, LobbyWay.Welfare, ModuleName.Welfare), RedDotDefine.WelfareGift);
        Add(new(treasuryButton, LobbyWay.Treasury, ModuleName.VevozTreasury), RedDotDefine.Treasury);
        Add(new(firstRechargeButton, LobbyWay.FirstRecharge, ModuleName.FirstRecharge), RedDotDefine.FirstRecharge);
        // Without a badge key nothing is registered for the button, and with HidesLock it stays
        // away until its feature opens.
        Add(new(dailyAdBtn, LobbyWay.DailyAd, ModuleName.DailyMovie) { HidesLock = true }, null);
        Add(new(monsterButton, LobbyWay.MonsterBook, ModuleName.MonsterBook), RedDotDefine.MonsterBook);
        Add(new(PassportButton, LobbyWay.SeasonPass, ModuleName.BattlePassport) { IsGated = false }, RedDotDefine.SeasonPass);
        Add(new(runeButton, LobbyWay.RunesBox, ModuleName.RunesBox) { Activity = HomeActivityData.Activity.Rune }, RedDotDefine.Runes);
        Add(new(ringButton, LobbyWay.RingBox, ModuleName.RingBox) { Activity = HomeActivityData.Activity.Ring }, RedDotDefine.Magic);
        Add(new(limitTimeButton, LobbyWay.LimitTime, ModuleName.LimitTimeActivity) { Activity = HomeActivityData.Activity.Limit }, RedDotDefine.LimitTime);
        Add(new(closeADButton, LobbyWay.NoAds, ModuleName.MonthCard) { Activity = HomeActivityData.Activity.Ad }, null);
        foreach (var door in LobbyWays.Doors)
            Add(door);
        // Must be connected before the first UpdateActivityStatus, or the timed buttons would miss
        // the states it reports.
        homeActivityData.UpdateActivityEvent += HomeActivityDataOnUpdateActivityEvent;
        FollowTreasury();
    }

    // The lobby's tab shows it, too, while another is open.
    private void FollowTreasury()
    {
        RedDotManager.RedDotRefreshEvent += key =>
        {
            // The treasury's own key is not in the list, so setting its badge does not lead back
            // here.
            if (treasuryBadges.Contains(key)) OnTreasuryRedDot();
        };
        FundModel.Event_UpdateSignFund += OnTreasuryRedDot;
        FundModel.Event_UpdateAdventureFund += OnTreasuryRedDot;
        MovieModel.Event_UpdateMovieData += OnTreasuryRedDot;
    }

    private void Add(Entry entry, string? badge)
    {
        entries.Add(entry);
        if (badge != null) RedDotManager.Register(badge, entry.Button.SceneObject, false);
        entry.Button.OnClick.AddListener(() =>
        {
            // An ungated entry opens its way at once. For the others the check comes first, and a
            // closed feature stops the tap there.
            if (!entry.IsGated || ModuleUnlockSystem.IsModuleUnlockAndTips(entry.Module)) LobbyWays.Open(entry.Way);
        });
    }

    private void Add(LobbyDoor door)
    {
        // A missing row, template or Button component costs only this door: the error is logged,
        // nothing is added to the list, and the remaining doors are still made.
        if (SceneObject.FindInTree(door.Row) is not { } row || AssetSystem.Load<SceneObject>(door.Template)?.Clone(row.Transform).GetComponent<Button>() is not { } button)
        {
            Debug.LogError($"The lobby has no place \"{door.Row}\" for a button, or there is no button \"{door.Template}\".");
            return;
        }
        doors.Add((button, door));
        RedDotManager.Register(door.Badge, button.SceneObject, false);
        button.OnClick.AddListener(door.Open);
    }

    private void ShowEntries()
    {
        foreach (var entry in entries)
        {
            // Timed entries belong to Show. Switching them here as well would overrule the state
            // their activity reported.
            if (entry.Activity != null) continue;
            // An open feature shows its button when its way is offered. A closed one shows it, as
            // a promise, only if the entry allows a lock, the way exists and the module is
            // visible: a closed DailyMovie therefore shows nothing.
            var isShown = ModuleUnlockSystem.IsModuleUnlocked(entry.Module)
                ? LobbyWays.IsOffered(entry.Way)
                : !entry.HidesLock && LobbyWays.Has(entry.Way) && ModuleUnlockSystem.IsModuleVisible(entry.Module);
            entry.Button.SceneObject.SetActive(isShown);
        }
        // A door has no locked look: it is there or not. Module None means that it depends on no
        // feature and always shows.
        foreach (var (button, door) in doors)
            button.SceneObject.SetActive(door.Module == ModuleName.None || ModuleUnlockSystem.IsModuleUnlocked(door.Module));
    }

    // More buttons than it has room for shrink a column, or the last ones would lie on what stands below.
    private void FitColumns()
    {
        // The scale is the room divided by the preferred height, at most 1. With room for 600,
        // buttons that need 800 shrink to 0.75, while buttons that need 400 stay at 1 and are not
        // enlarged.
        foreach (var column in (ReadOnlySpan<ColumnLayout>)[features, offers])
            column.Transform.LocalScale = Vector3.One * Math.Min(1, ((RectTransform)column.Transform).Height / column.GetLayoutSize(isVertical: true).Preferred);
    }

    private void HomeActivityDataOnUpdateActivityEvent(HomeActivityData.Data data)
    {
        foreach (var entry in entries)
            if (entry.Activity == data.Enum)
                Show(entry, data);
    }

    private static void Show(Entry entry, HomeActivityData.Data data)
    {
        // Locked and open both show the button, but only if the lobby has the way at all.
        var isShown = data.Status != HomeActivityData.Data.ItemStatus.Hide && LobbyWays.Has(entry.Way);
        entry.Button.SceneObject.SetActive(isShown);
        if (!isShown) return;
        // Scaled, not switched off: what stands beside them keeps its place.
        var picture = entry.Button.Transform.Children[0].SceneObject;
        var isOpen = data.Status == HomeActivityData.Data.ItemStatus.Unlock;
        // The default vector is zero, so an open entry's lock shrinks to nothing.
        if (picture.FindChild("Lock") is { } locked) locked.Transform.LocalScale = isOpen ? default : Vector3.One;
        if (picture.FindChild("TimeText") is not { } time) return;
        // What is over may stay for a while, for what was earned in it.
        var left = isOpen ? data.GetTimerStr() : null;
        // Without a running timer there is no text, and the count-down is scaled away. A locked
        // entry gets none either.
        time.Transform.LocalScale = left != null ? Vector3.One : default;
        if (left != null && time.GetComponentInTree<Label>(true) is { } label) label.Text = left;
    }
}
