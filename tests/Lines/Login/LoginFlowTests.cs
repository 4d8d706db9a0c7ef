/*
 * Plays the login from the start screen to the lobby against a real server object, and breaks it
 * at chosen points on the way. A test usually signs in once with PlayAsGuest, so that an identity
 * is stored, then calls Start and goes through the screens with Press and Until. Faults are armed
 * through Server.Switches, or by cutting or stopping the server, before the step that is to meet
 * them. The outcome is read from static state that the game fills, such as UserInfoModel,
 * LoginModel and NetworkSystem, so values to compare are taken into locals before the next
 * sign-in.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Frames;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Server.Tests;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Game.Tests.Login;

public sealed class LoginFlowTests : PlayTest
{
    [Fact]
    public void A_new_player_is_in_the_lobby_after_one_press_and_the_next_time_after_none_but_play()
    {
        PlayAsGuest();
        // Taken into locals because the same static properties are read again after the second
        // sign-in.
        var (role, power) = (UserInfoModel.RoleID, UserInfoModel.BattlePower);
        // Without this the comparison at the end would also hold if both sign-ins left the
        // strength at 0.
        Assert.True(power > 0);

        Start();
        // Who comes back is told the news.
        Press<AnnouncementUI>("closeButton");
        Press<LoginUI>("startGameButton");
        Until("the lobby", () => IsInLobby);
        Assert.Equal((role, power), (UserInfoModel.RoleID, UserInfoModel.BattlePower));

        // The whole id would be enough to sign in as its owner.
        Assert.DoesNotContain(Log, line => line.Contains(HostCallNative.Host.AdvertisingId) || line.Contains(LoginModel.Token) || line.Contains(UserInfoModel.Password));
    }

    /// <summary>
    /// With all preferences gone the game can't tell who played here, so the way back to the old
    /// role leads through the questions that the host may ask.
    /// </summary>
    [Fact]
    public void A_guest_whose_identity_is_lost_is_offered_the_heroes_that_played_here()
    {
        PlayAsGuest();
        var role = UserInfoModel.RoleID;
        foreach (var key in Preferences.Keys) Preferences.Delete(key);

        Start();
        var known = Assert.Single(Server.KnownPlayers);
        Assert.True(Server.Knows(known.Identity));
        // Queues one notice and two offers. The three presses below answer them in this order:
        // confirm the notice, cancel "another", confirm the known player. The role at the end
        // shows that the second offer was the one taken.
        StartQuestions.Tell(1940003, "today");
        StartQuestions.Offer([("another", "Another", 3), (known.Identity, known.Name, known.Level)]);
        Press<ConfirmUI>("confirmButton");
        Press<ConfirmUI>("cancelButton");
        Press<ConfirmUI>("confirmButton");
        // The news.
        Press<AnnouncementUI>("closeButton");
        Press<LoginUI>("startGameButton");
        Until("the lobby", () => IsInLobby);
        Assert.Equal(role, UserInfoModel.RoleID);
    }

    /// <summary>
    /// Nothing is pressed here: the host's own platform has to be enough to reach the lobby, and
    /// the model must then name that platform.
    /// </summary>
    [Fact]
    public void A_host_with_accounts_of_its_own_signs_the_player_in_without_a_press()
    {
        HostCallNative.Host = new DesktopHost { Platform = AccountPlatform.Pelvix };
        Until("the lobby", () => IsInLobby);
        Assert.Equal(AccountPlatform.Pelvix, LoginModel.AccountPlatform);
    }

    [Fact]
    public void Only_a_host_that_knows_other_accounts_offers_them()
    {
        // Waits for the guest button first, since a missing Google button proves something only
        // once the choices are on the screen. Find returns a function, and the second pair of
        // brackets does the looking.
        Until("the choices", () => Find<LoginUI>("guestButton")() != null);
        Assert.Null(Find<LoginUI>("googleButton")());

        Start();
        HostCallNative.Host = new DesktopHost { Logins = [AccountPlatform.Google] };
        Press<LoginUI>("googleButton");
        Until("the lobby", () => IsInLobby);
        Assert.Equal(AccountPlatform.Google, LoginModel.AccountPlatform);
    }

    [Fact]
    public void Only_what_the_lobby_needs_stands_between_a_slow_server_and_the_lobby()
    {
        PlayAsGuest();
        Start();
        Press<AnnouncementUI>("closeButton");
        var (early, late) = (new HashSet<GameProtocolNumber>(), new HashSet<GameProtocolNumber>());
        // Sorts each request by where the game is at the moment of sending. The sets count a
        // repeated request once. It has to be subscribed before the press, or the first requests
        // of the login would be missed.
        NetworkSystem.OnBeforeSend += (request, _) => (IsInLobby ? late : early).Add(request);
        Press<LoginUI>("startGameButton");
        // Waits for open replies too, so that what the lobby asks for after it appears has time to
        // show up in the late set.
        Until("the lobby and its badges", () => IsInLobby && !NetworkSystem.IsAwaitingReply);
        // The whole set is compared, so one more request before the lobby fails the test. A new
        // request at login belongs here only if the lobby can't do without it.
        Assert.Equal([GameProtocolNumber.CmdLoginReq, GameProtocolNumber.CmdCurrentChapterReq, GameProtocolNumber.CmdAllRewardChapterReq,
            GameProtocolNumber.CmdUncompletedBattleReq, GameProtocolNumber.CmdPropsPackReq], early);
        Assert.Contains(GameProtocolNumber.CmdShopItemsReq, late);
    }

    [Theory]
    [InlineData(GameProtocolNumber.CmdLoginReq)]
    [InlineData(GameProtocolNumber.CmdCreateRoleReq)]
    [InlineData(GameProtocolNumber.CmdCurrentChapterReq)]
    [InlineData(GameProtocolNumber.CmdAllRewardChapterReq)]
    [InlineData(GameProtocolNumber.CmdUncompletedBattleReq)]
    [InlineData(GameProtocolNumber.CmdPropsPackReq)]
    public void A_line_cut_in_the_middle_of_the_login_leads_into_the_lobby_all_the_same(GameProtocolNumber step)
    {
        // Armed before the press, as the login sends these requests one after another without
        // further input.
        Server.Switches.CutAt(step);
        Press<LoginUI>("guestButton");
        // Two outcomes are allowed: the game mends the line by itself, or it asks and one
        // confirmation is enough.
        Until("the lobby or a question", () => IsInLobby || UISystem.IsOpen<ConfirmUI>());
        if (!IsInLobby) Press<ConfirmUI>("confirmButton");
        Until("the lobby", () => IsInLobby);
        // The lobby can be open underneath other panels, so what belongs to the login and the
        // reconnection must be gone as well.
        Assert.False(UISystem.IsOpen<ReconnectUI>() || UISystem.IsOpen<LoadingUI>() || UISystem.IsOpen<LoginUI>());
    }

    [Fact]
    public void An_old_token_is_renewed_and_leads_to_the_same_hero()
    {
        PlayAsGuest();
        var role = UserInfoModel.RoleID;
        Start();
        Press<AnnouncementUI>("closeButton");
        // Tokens end with the server; the player still looks at its list.
        StopServer();
        StartServerAgain();
        Press<LoginUI>("startGameButton");
        Until("the lobby", () => IsInLobby);
        Assert.Equal(role, UserInfoModel.RoleID);

        // Second half: the token is refused during a reconnection instead of at the start screen.
        // The refusal is armed before the cut, so that the login request of the reconnection runs
        // into it.
        Server.Switches.RefuseNext(GameProtocolNumber.CmdLoginReq, ErrorCode.UserNoLogin);
        Server.CutConnections();
        Press<ConfirmUI>("confirmButton");
        // Both conditions are needed: the line may be open while the veil still covers the game.
        Until("the game", () => !UISystem.IsOpen<ReconnectUI>() && NetworkSystem.IsOpen);
        Assert.True(IsInLobby);
    }

    [Fact]
    public void A_known_account_that_stays_refused_may_try_again_and_is_not_replaced_unasked()
    {
        PlayAsGuest();
        var (role, identity) = (UserInfoModel.RoleID, LocalSaveSystem.LoadPlatformUID());
        Start();
        Press<AnnouncementUI>("closeButton");
        // The first refusal meets the start button, the second the confirmation that tries again.
        // Only then is the question cancelled, which leaves the player at the start screen.
        RefuseUntilAsked(() => Press<LoginUI>("startGameButton"));
        RefuseUntilAsked(() => Press<ConfirmUI>("confirmButton"));
        Press<ConfirmUI>("cancelButton");

        // Another identity than the one that is known here.
        Preferences.Set("InstallId", "another");
        // A guest sign-in would now use the changed identity. It must ask first, with text
        // 1900039, and cancelling must keep the old account usable through the start button.
        Press<LoginUI>("guestButton");
        Until("a question", () => UISystem.IsOpen<ConfirmUI>());
        AssertReads(1900039);
        Press<ConfirmUI>("cancelButton");
        Press<LoginUI>("startGameButton");
        Until("the lobby", () => IsInLobby);
        // The stored identity is compared along with the role, since it decides who signs in at
        // the next start.
        Assert.Equal((role, identity), (UserInfoModel.RoleID, LocalSaveSystem.LoadPlatformUID()));
    }

    [Fact]
    public void Another_account_that_signs_in_after_a_refusal_sees_its_own_servers_once()
    {
        PlayAsGuest();
        using var other = new TestClient(Server.Address, "another");
        // The second account signs in and enters the game once, so that it has a role of its own.
        // It runs on the thread pool, because this thread blocks until it is done.
        Task.Run(async () =>
        {
            await other.SignIn();
            await other.EnterGame();
        }).Wait();
        RefuseUntilAsked(() =>
        {
            Server.CutConnections();
            Press<ConfirmUI>("confirmButton");
        });
        Press<ConfirmUI>("cancelButton");
        Until("the choices", () => Find<LoginUI>("guestButton")() != null);

        var lists = 0;
        LoginModel.Event_OnGetServerList += () => lists++;
        LoginModel.Login($"{other.Uuid}", other.Login!.Password);
        // The lobby and the list are waited for together, as either may come first.
        Until("the lobby and the servers", () => IsInLobby && lists > 0);
        Assert.Equal(other.RoleId, UserInfoModel.RoleID);
        // A list added to the earlier one instead of replacing it would show the same server twice
        // in its group.
        Assert.All(LoginModel.GroupDataList, static group => Assert.Single(group.serverList));
        Assert.Empty(LoginModel.MyGroupDataList);
    }

    [Fact]
    public void What_a_refused_sign_in_still_hears_leaves_the_choices_alone()
    {
        PlayAsGuest();
        // Read before the identity is deleted and the game started again; they are the only way
        // left into this account.
        var (name, password) = ($"{UserInfoModel.UUID}", UserInfoModel.Password);
        LocalSaveSystem.DeletePlatformUID();
        Start();
        Until("the choices", () => Find<LoginUI>("guestButton")() != null);

        // The token still comes; the server list has to wait for its service.
        var address = LoginService.Address;
        // The order inside matters: Login starts while the address still works, and only then is
        // it turned to a port where no answer is expected. So the token arrives while the request
        // for the list fails.
        RefuseUntilAsked(() =>
        {
            LoginModel.Login(name, password);
            LoginService.Address = "http://127.0.0.1:1";
        });
        // Put back before the next try, so that from here on only the refusal stands in the way,
        // not the missing service.
        LoginService.Address = address;
        RefuseUntilAsked(() => Press<ConfirmUI>("confirmButton"));
        Press<ConfirmUI>("cancelButton");
        Until("the choices", () => Find<LoginUI>("guestButton")() != null);
        var frames = 0;
        // Only lets time pass: the counter is compared before it is raised, so the condition first
        // holds at its 202nd check. A late server list would have arrived by then and could have
        // replaced the choices.
        Until("the list", () => frames++ > 200);
        Assert.NotNull(Find<LoginUI>("guestButton")());
    }

    [Fact]
    public void A_password_signs_in_also_after_a_wrong_one_and_after_a_lost_line()
    {
        PlayAsGuest();
        var (role, name, password) = (UserInfoModel.RoleID, UserInfoModel.UUID.ToString(), UserInfoModel.Password);
        // Without a stored identity the start ends at the choices, so the password alone has to
        // lead in.
        LocalSaveSystem.DeletePlatformUID();
        Start();
        Until("the choices", () => Find<LoginUI>("guestButton")() != null);

        LoginModel.Login(name, "wrong");
        // Checked without a frame in between: the choices must vanish at once, or a second sign-in
        // could be pressed while the first is running.
        Assert.Null(Find<LoginUI>("guestButton")());
        Until("the choices", () => Find<LoginUI>("guestButton")() != null);
        AssertReads(1900036);
        LoginModel.Login(name, password);
        Until("the lobby", () => IsInLobby);
        Assert.Equal(role, UserInfoModel.RoleID);

        // The reconnection has no guest identity to fall back on, so it must manage with what the
        // password sign-in left behind.
        Server.CutConnections();
        Press<ConfirmUI>("confirmButton");
        Until("the game", () => !UISystem.IsOpen<ReconnectUI>() && NetworkSystem.IsOpen);
        Assert.True(IsInLobby);
    }

    [Fact]
    public void Progress_that_the_server_keeps_refusing_ends_in_a_question_that_leads_on()
    {
        Press<LoginUI>("guestButton");
        Until("the line", () => NetworkSystem.IsOpen);
        // The refusal is armed again at each check, so repeated requests for the chapter are
        // refused until the game gives up the line. Waiting for an open line beforehand makes sure
        // that the closing seen here is the end of this one.
        Until("the end of the line", () =>
        {
            Server.Switches.RefuseNext(GameProtocolNumber.CmdCurrentChapterReq, ErrorCode.RequestParamError);
            return NetworkSystem.IsClosed;
        });
        Press<ConfirmUI>("confirmButton");
        Until("the lobby", () => IsInLobby);
    }

    [Fact]
    public void A_server_that_is_down_at_the_start_is_asked_again()
    {
        StopServer();
        Start();
        Until("a question", () => UISystem.IsOpen<ConfirmUI>());
        StartServerAgain();
        Press<ConfirmUI>("confirmButton");
        // Runs the whole guest sign-in, which shows that the confirmation led back to a working
        // start screen.
        PlayAsGuest();
    }

    [Fact]
    public void A_server_that_stays_silent_ends_in_a_question_after_three_tries()
    {
        PlayAsGuest();
        Server.Switches.StopAnswering = true;
        Until("a question", () => UISystem.IsOpen<ConfirmUI>());
        // Counts the log line written at the start of an automatic reconnection, so the wording in
        // the game and here must stay the same.
        Assert.Equal(3, Log.Count(static line => line.Contains("开始自动重连")));
        Server.Switches.StopAnswering = false;
        Press<ConfirmUI>("confirmButton");
        Until("the game", () => !UISystem.IsOpen<ReconnectUI>() && NetworkSystem.IsOpen);
        Assert.True(IsInLobby);
    }

    [Fact]
    public void A_silent_line_is_made_good_and_the_lobby_stays()
    {
        PlayAsGuest();
        Server.Switches.StopAnswering = true;
        // The server answers again as soon as the veil is up. No question is pressed away, so the
        // game has to recover by itself.
        Until("the veil", () => UISystem.IsOpen<ReconnectUI>());
        Server.Switches.StopAnswering = false;
        Until("the game", () => !UISystem.IsOpen<ReconnectUI>() && NetworkSystem.IsOpen);
        Assert.True(IsInLobby);
    }

    [Fact]
    public void Who_takes_up_an_update_in_a_battle_begins_at_the_start_screen_and_goes_on_with_the_battle()
    {
        AssetSystem.ReInitialize();
        PlayAsGuest();
        Press<HomeUI>("enterStageButton");
        Press<StageDetailUI>("enterStageButton");
        Until("the battle", static () => UISystem.IsOpen<BattleUI>());
        // Cuts the line at the command, so that it is still unanswered when the connection ends
        // and has to be sent again.
        Server.Switches.CutAt(GameProtocolNumber.CmdGmcommandReq);
        NetworkSystem.Send(new GMCommandReq { Command = "item gain 4 100" });
        Until("the end of the line", static () => !NetworkSystem.IsOpen);
        Press<ConfirmUI>("confirmButton");
        AssetSystem.ReInitialize();
        Assert.False(Application.WantsToRestart);
        // The line dies again before the server has heard of it.
        Server.Switches.CutAt(GameProtocolNumber.CmdGmcommandReq);
        Until("the line", static () => NetworkSystem.IsOpen);
        Press<ConfirmUI>("confirmButton");
        Until("the new start", static () => Application.WantsToRestart);
        // The new start must not come while a request is still open, or its effect could be lost.
        Assert.False(NetworkSystem.IsAwaitingReply);
        Assert.True(UISystem.IsOpen<ReconnectUI>());

        StartAgain();
        // Level 1 with 0 experience would mean that the command, cut off twice, had never taken
        // effect.
        Assert.NotEqual((1, 0), (UserInfoModel.Level, UserInfoModel.LevelExp));
        Press<ConfirmUI>("confirmButton");
        Until("the battle again", static () => UISystem.IsOpen<BattleUI>());
    }

    [Fact]
    public void The_first_rooms_are_read_ahead_for_new_players_only()
    {
        Assert.True(AreRead());
        PlayAsGuest();
        Start();
        Assert.False(AreRead());

        // Starts the reading without awaiting it, gives it time, then looks whether all rooms of
        // map 1 are cached. All is true for an empty list, so the later Assert.False also shows
        // that there are rooms to find.
        bool AreRead()
        {
            Foresight.PrepareLobby().Forget();
            Pass(3);
            return MapCreator.SceneNames(1).All(static room => AssetSystem.GetCachedAsset<SceneObject>(room) != null);
        }
    }

    [Fact]
    public void What_a_reconnection_changes_in_the_strength_is_told_once_and_whole()
    {
        PlayAsGuest();
        var power = UserInfoModel.BattlePower;
        // The server knows better.
        HeroModel.UpgradeHero(HeroModel.CurUseHeroGameData!, 9);
        var wrong = UserInfoModel.BattlePower;
        Assert.NotEqual(power, wrong);

        var told = new List<(long, long)>();
        // Subscribed after the local upgrade, so that only the correction is recorded.
        UserInfoModel.Event_BattlePowerChanged += (old, change) => told.Add((old, change));
        Server.CutConnections();
        Press<ConfirmUI>("confirmButton");
        Until("the game", () => !UISystem.IsOpen<ReconnectUI>() && NetworkSystem.IsOpen);
        // The event gives the old value and the difference. If the true strength were 100 and the
        // wrong one 180, the single entry would be (180, -80). Corrections in several steps would
        // fail.
        Assert.Equal([(wrong, power - wrong)], told);
    }

    [Theory]
    [InlineData("ban", 1000445)]
    [InlineData("kick", 1000444)]
    [InlineData("elsewhere", 1000443)]
    public void Who_is_sent_away_is_told_why(string what, int textID)
    {
        PlayAsGuest();
        // Made with the same user ID in each case, but it signs in only for "elsewhere", where the
        // second sign-in pushes out the first.
        using var elsewhere = new TestClient(Server.Address, LoginModel.UserID);
        if (what == "ban") Server.Ban(UserInfoModel.UUID);
        else if (what == "kick") Server.Kick(UserInfoModel.UUID);
        else Task.Run(async () =>
        {
            await elsewhere.SignIn();
            await elsewhere.EnterGame();
        });

        Until("the reason", () => UISystem.IsOpen<ConfirmUI>());
        AssertReads(textID);
        Press<ConfirmUI>("confirmButton");
        Assert.True(Application.WantsToQuit);
    }

    [Fact]
    public void A_server_that_stays_away_ends_in_a_question_that_leads_on()
    {
        PlayAsGuest();
        StopServer();
        Until("a question", () => UISystem.IsOpen<ConfirmUI>());
        StartServerAgain();
        // The question may come back while the server is starting, so it is confirmed whenever it
        // is open, not just once.
        Until("the game", () =>
        {
            if (UISystem.IsOpen<ConfirmUI>()) Press<ConfirmUI>("confirmButton");
            return NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>();
        });
        Assert.True(IsInLobby);
    }
}
