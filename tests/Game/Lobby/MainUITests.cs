/*
 * Leads a player through the tabs, side buttons and news of the lobby's main panel. Each test adds
 * the ways and doors it needs, begins a SamplePlayer whose level opens or locks features, shows
 * MainUI and then mostly taps. The outcome is read from Opened for ways taken, from shown for
 * panels that came up, and from the red dots.
 */
using GameFramework;
using Zelk.Tables;

namespace Zelk.Game.Tests.Lobby;

public sealed class MainUITests : LobbyTest
{
    /// <summary>
    /// Keeps a name for each time a panel is shown, repeats included, so Assert.Single also proves
    /// that it did not open twice.
    /// </summary>
    private readonly List<string> shown = [];

    public MainUITests() => UISystem.Event_UIShow += panel => shown.Add(panel.Name);

    [Fact]
    public void Coming_back_from_another_tab_opens_the_lobby_once()
    {
        BuildAllWays();
        SamplePlayer.Begin(12);
        UISystem.Show<MainUI>();
        Tap("equipButton");
        Assert.Equal([LobbyWay.Equip], Opened);
        Assert.False(UISystem.IsOpen<HomeUI>());

        // All closes while the equipment tab is the current one. The list is emptied so that only
        // panels of the return count.
        UISystem.HideAll();
        shown.Clear();
        UISystem.Show<MainUI>();
        // A second opening that is put off to a later frame would show up here.
        Engine.StepFrames(2);
        Assert.Single(shown, "HomeUI");
    }

    [Fact]
    public void The_treasury_is_lit_for_a_card_that_is_bought_on_another_tab()
    {
        BuildAllWays();
        SamplePlayer.Begin(30);
        UISystem.Show<MainUI>();
        // The card arrives while HomeUI is closed, so the red dot has to follow the model and not
        // the screen.
        Tap("equipButton");
        // With the daily box already taken the treasury is dark, which leaves the card as the one
        // cause of the light below.
        VipModel.UpdateVipData(new() { DailyExpBoxRecived = true });
        Assert.False(RedDotManager.IsValid(RedDotDefine.Treasury));
        MonthCardModel.UpdateMonthCardData(new() { Card = { new Com.Zelk.Protocol.CardProtocol { CardTypeId = 1, ExpiredTimeMs = TimerSystem.TimestampMillisecond + 60_000 } } });
        Assert.True(RedDotManager.IsValid(RedDotDefine.Treasury));
    }

    // New players have neither the hidden lands nor anything else behind the first stages.
    [Fact]
    public void A_locked_tab_leaves_everything_as_it_was()
    {
        BuildAllWays();
        SamplePlayer.Begin(1);
        UISystem.Show<MainUI>();
        Tap("equipButton");
        Tap("fairylandButton");
        // The equipment tab is still the current one after the locked tap, so asking for it again
        // must not open it a second time.
        UISystem.Get<MainUI>()!.ToEquipUI();
        Assert.Equal([LobbyWay.Equip], Opened);
        Tap("homeButton");
        // A second tap on the current tab must neither close nor toggle it.
        Tap("homeButton");
        Assert.True(UISystem.IsOpen<HomeUI>());
        Tap("equipButton");
        Assert.Equal([LobbyWay.Equip, LobbyWay.Equip], Opened);
    }

    [Fact]
    public void A_feature_without_a_screen_has_no_button()
    {
        LobbyWays.Add(LobbyWay.Bag, () => Opened.Add(LobbyWay.Bag));
        SamplePlayer.Begin(30);
        UISystem.Show<MainUI>();
        Engine.StepFrames(2);
        // Only the bag was given a way; the home and stage buttons show without one. Where keeps
        // the order of the array, so the expected text follows it.
        Assert.Equal("bagButton homeButton stageDiffButton", string.Join(' ', ((string[])
            ["bagButton", "mailButton", "runeButton", "dailyAdBtn", "worldButton", "equipButton", "homeButton", "vipButton", "mowButton", "stageDiffButton"]).Where(IsShown)));
        Tap("bagButton");
        Assert.Equal([LobbyWay.Bag], Opened);
    }

    [Fact]
    public void A_button_that_a_feature_brings_along_comes_when_the_feature_opens()
    {
        var taps = 0;
        LobbyWays.Doors.Add(new("offers", "LobbyEntry", "Sample", () => taps++, ModuleName.Chat));
        SamplePlayer.Begin(1);
        UISystem.Show<MainUI>();
        Engine.StepFrames(2);
        Assert.False(IsShown("LobbyEntry"));
        // The level rises while the lobby is open, so the button has to appear without MainUI
        // being shown again.
        SamplePlayer.Begin(30);
        Engine.StepFrames(2);
        Tap("LobbyEntry");
        Assert.Equal(1, taps);
    }

    [Fact]
    public void Buttons_without_end_leave_the_way_into_the_night_free()
    {
        BuildAllWays();
        // A door for a column that does not exist must not keep the lobby from opening. The eight
        // that follow crowd one column, and since Tap goes by position, any of them lying over
        // mowButton would take the tap.
        LobbyWays.Doors.Add(new("no such column", "LobbyEntry", "Sample", static () => { }, ModuleName.None));
        for (var i = 0; i < 8; i++)
            LobbyWays.Doors.Add(new("offers", "LobbyEntry", $"Sample{i}", static () => { }, ModuleName.None));
        SamplePlayer.Begin(60);
        UISystem.Show<MainUI>();
        Engine.StepFrames(2);
        Tap("mowButton");
        Assert.Equal([LobbyWay.Survival], Opened);
    }

    [Fact]
    public void News_waits_while_the_player_is_led_on_to_another_tab()
    {
        BuildAllWays();
        SamplePlayer.Begin(12, hasNews: true);
        // The change of tab comes before any frame has passed, so the news must notice that the
        // lobby is no longer in front. It is kept, not lost, and comes once after the return.
        UISystem.Show<MainUI>()!.ToEquipUI();
        Engine.StepFrames(3);
        Assert.DoesNotContain("PlayerLevelUpUI", shown);

        Tap("homeButton");
        Engine.StepFrames(3);
        Assert.Single(shown, "PlayerLevelUpUI");
    }

    [Fact]
    public void News_is_told_one_after_the_other()
    {
        var isTutorialAllowed = false;
        LobbyPopups.Event_AllShown += () => isTutorialAllowed = true;
        SamplePlayer.Begin(3, hasNews: true);
        UISystem.Show<MainUI>();
        Engine.StepFrames(3);
        var told = new List<string>();
        // The limit of 30 taps turns news that never ends into a failed assertion instead of an
        // endless loop.
        for (var i = 0; i < 30 && !isTutorialAllowed; i++)
        {
            told.Add(UISystem.TopUI!.Name);
            // UnlockSkillUI is closed by a tap on its mask, the other panels by their button.
            Tap(UISystem.TopUI is UnlockSkillUI ? "mask" : "closeButton");
        }
        // Distinct keeps the order of first appearance and folds repeats. The next line makes sure
        // that there were repeats: several modules opened, each told in turn.
        Assert.Equal(["PlayerLevelUpUI", "ModuleUnlockUI", "UnlockSkillUI"], told.Distinct());
        Assert.True(told.Count(name => name == "ModuleUnlockUI") > 1);
        Assert.False(LobbyPopups.IsAnyWaiting);
    }

    [Fact]
    public void Who_was_won_in_a_battle_is_welcomed_in_the_lobby()
    {
        SamplePlayer.Begin(3);
        // During a battle the welcome has to be held back; it comes out once the mode is None and
        // the lobby shows.
        BattleManager.Mode = BattleMode.MainStage;
        LobbyPopups.Welcome(new HeroGameData(new Hero_Hero()));
        Assert.DoesNotContain("GetItemTipsUI", shown);
        BattleManager.Mode = BattleMode.None;
        UISystem.Show<MainUI>();
        Engine.StepFrames(3);
        Assert.Single(shown, "GetItemTipsUI");
    }
}
