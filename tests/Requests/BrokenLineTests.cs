/*
 * Drives the real screens of a guest against a test server and breaks the connection around a
 * chosen request, to prove that a request is neither lost nor carried out twice. A test arms a
 * fault with Break or the server's switches, taps a button, then polls with Until while
 * CloseQuestions clears windows out of the way. The big test takes its cases from Taps and
 * measures a number before and after each tap; AssertPaidOnce runs a given action while the line
 * is down. Arming must come before tapping, because the tap itself sends the request.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Frames;
using Zelk.Server.Tests;
using Zelk.Tables;
using Task = System.Threading.Tasks.Task;

namespace Zelk.Game.Tests.Requests;

/// <summary>What becomes of a player's taps when the line breaks at the worst moment.</summary>
public sealed class BrokenLineTests : SpoilingTest
{
    /// <summary>
    /// Large enough that the repeated taps don't run out of what they cost.
    /// </summary>
    private const long Plenty = 1_000_000;
    private const int WeaponRunes = 1;
    private const int HeroHorn = 16;

    private enum Fault
    {
        /// <summary>
        /// Has the lowest value and so comes first from Enum.GetValues: the undisturbed tap sets
        /// the gain by which the later faults are judged.
        /// </summary>
        None,
        /// <summary>The server never hears of it.</summary>
        RequestLost,
        /// <summary>The server does it, and nobody hears of it.</summary>
        AnswerLost,
        /// <summary>The server does it, and the client has lost patience when the answer comes.</summary>
        AnswerLate,
    }

    /// <summary>
    /// True only when the client is at rest in the lobby: line open, no reply outstanding and no
    /// veil of a reconnection. Battles need a condition of their own, since they are not in the
    /// lobby.
    /// </summary>
    private static bool IsPlaying => IsInLobby && NetworkSystem.IsOpen && !NetworkSystem.IsAwaitingReply && !UISystem.IsOpen<ReconnectUI>();

    [Fact]
    public void Every_tap_counts_once_whatever_becomes_of_its_request()
    {
        PlayAsGuest();
        Earn("chapter openAllChapter");
        foreach (var item in (int[])[4, 1, 2, 10, 11, 12, 13, 17, 18, 25, .. Enumerable.Range(1101, 8), .. MagicRingModel.AllGameDataList.Select(static ring => 2000 + ring.ID)])
            Earn($"item gain {item} {Plenty}");
        foreach (var ring in MagicRingModel.AllGameDataList)
            Ask(new RingActiveReq { RingId = ring.ID });
        // The open stages are told at a login only.
        LogInAgain();

        foreach (var tap in Taps())
        {
            // Set in the round without a fault and kept for the three after it. If a level goes
            // from 5 to 6 there, the gain is 1, and a request carried out twice later would show 2
            // and fail.
            var gain = 0L;
            foreach (var fault in Enum.GetValues<Fault>())
            {
                var before = tap.Count();
                Break(tap.Request, fault);
                tap.Do();
                // Waits for a change in either direction, as some taps are counted by what they
                // cost and give a negative gain.
                Until($"{tap.Request}, {fault}", () =>
                {
                    CloseQuestions();
                    return IsPlaying && tap.Count() != before;
                });
                // Gives a second, unwanted execution time to show itself before the count is
                // compared.
                Settle();
                if (fault == Fault.None) gain = tap.Count() - before;
                // Request and fault stand on both sides only so that a failure names them.
                Assert.Equal((tap.Request, fault, gain), (tap.Request, fault, tap.Count() - before));
                AssertAgreement($"{tap.Request}, {fault}");
            }
            // The next tap opens its own screen from home.
            UISystem.BackwardTo<HomeUI>();
        }
    }

    [Fact]
    public void Whoever_has_played_elsewhere_before_coming_back_pays_once() =>
        AssertPaidOnce(() => Task.Run(() => TestClient.Playing(Server.Address, HostCallNative.GetDeviceUniqueID())).Result.Dispose());

    [Fact]
    public void Whoever_comes_back_from_a_network_that_calls_the_computer_otherwise_pays_once() =>
        AssertPaidOnce(static () => HostCallNative.Host = new DesktopHost { MachineName = "cafe-17" });

    // Rooms of a battle count in their order only.
    [Fact]
    public void What_is_asked_for_while_a_line_closes_waits_behind_what_that_has_left_unanswered()
    {
        PlayAsGuest();
        Until("rest", static () => IsPlaying);
        var answered = new List<string>();
        // The first command is cut on its way, so it is still unanswered when the line is closed
        // and the second is sent. The second must not overtake it.
        Server.Switches.CutAt(GameProtocolNumber.CmdGmcommandReq);
        Gain("first");
        NetworkSystem.Disconnect("Debug断线测试");
        Gain("second");
        Until("the answers", () =>
        {
            CloseQuestions();
            return answered.Count == 2;
        });
        Assert.Equal(["first", "second"], answered);

        void Gain(string name) => NetworkSystem.Send(new GMCommandReq { Command = "item gain 2 5" }, _ => answered.Add(name));
    }

    [Fact]
    public void What_the_first_report_of_a_start_brings_is_shown_once()
    {
        // Attached before PlayAsGuest, since the answer it waits for comes during that call.
        NetworkSystem.OnAfterReceived += static (_, answer, _) =>
        {
            if (answer == GameProtocolNumber.CmdCreateRoleResp) NetworkSystem.SendCache(new GMCommandReq { Command = "item gain 2 5" });
        };
        PlayAsGuest();
        Until("the gain", static () => UISystem.IsOpen<GetItemTipsUI>());
        UISystem.Get<GetItemTipsUI>()!.OnCloseButtonClick();
        // A new login follows. Were the cached command or its answer handled again, the window
        // closed just now would open once more.
        NetworkSystem.Disconnect("Debug断线测试");
        Until("the veil", static () => UISystem.IsOpen<ReconnectUI>());
        Until("the game", static () => IsPlaying);
        // Leaves time for a second window to open; checking at once would prove nothing.
        Pass(5);
        Assert.False(UISystem.IsOpen<GetItemTipsUI>());
    }

    [Theory]
    [InlineData("pay")]
    [InlineData("verifyReceipt")]
    // The second tap finds the order of the first.
    [InlineData("create", "pay")]
    public void A_purchase_whose_answer_got_lost_is_delivered_by_itself_and_paid_once(params string[] answers)
    {
        PlayAsGuest();
        Until("the first restore", static () => PaymentSystem.CanStartPurchase);
        var row = TableDataSystem.GetSingleRechargeTableData(1)!;
        // Each round spoils one answer and taps again once a purchase can be started. With
        // "create" and "pay", the first tap loses the answer to the order and the second the
        // answer to the payment.
        foreach (var answer in answers)
        {
            Proxy.Spoil(answer, Spoiling.Cut);
            PaymentSystem.StartPurchase(row);
            Until("the end", static () => PaymentSystem.CanStartPurchase);
        }
        Until("the store's silence", () => Log.Exists(static line => line.Contains("没有回应")));
        AssertReads(1917001);

        // No further tap is made here: the goods have to arrive by themselves. Either log line
        // counts as the end of the order.
        Until("the goods and the end of the order", () => UserInfoModel.Coin > 0 && Log.Exists(static line => line.Contains("完成订单") || line.Contains("查询订单状态成功")));
        // The guest starts without coins, so a second delivery would show twice the row's amount.
        Assert.Equal(row.Coin, UserInfoModel.Coin);
    }

    [Fact]
    public void A_battle_is_fought_where_it_was_asked_for_also_when_its_start_was_answered_after_a_return()
    {
        PlayAsGuest();
        Earn("chapter openAllChapter");
        LogInAgain();
        MainStageModel.SelectStage(2);
        Server.Switches.LoseAnswerTo(GameProtocolNumber.CmdStartBattleReq);
        MainStageModel.EnterSelectedSubStage();
        // IsPlaying would not do here, because it asks for the lobby and this wait ends in a
        // battle.
        Until("the battle", static () =>
        {
            CloseQuestions();
            return UISystem.IsOpen<BattleUI>() && NetworkSystem.IsOpen && !NetworkSystem.IsAwaitingReply;
        });
        // The return in between must not put the battle back to another stage than the chosen one.
        Assert.Equal(2, MainStageModel.CurrentStageID);
    }

    /// <summary>
    /// Buys energy once, loses the answer, and runs the given action after the line has closed and
    /// before the return is awaited. A count of 0 would mean a lost purchase, 2 a repeated one.
    /// </summary>
    private void AssertPaidOnce(Action meanwhile)
    {
        PlayAsGuest();
        Earn($"item gain 2 {Plenty}");
        Break(GameProtocolNumber.CmdBuyEnergyReq, Fault.AnswerLost);
        Tap<BuyActionPointUI>("costDiamondButton")();
        Until("the end of the line", static () => !NetworkSystem.IsOpen);
        meanwhile();
        Until("the answer", static () =>
        {
            CloseQuestions();
            return IsPlaying;
        });
        Assert.Equal(1, UserInfoModel.DiamondBuyAPCount);
    }

    /// <summary>
    /// Runs lazily, so each setup step is done just before its own tap. Count must give a number
    /// that one execution moves by the same amount in each round.
    /// </summary>
    private IEnumerable<(GameProtocolNumber Request, Action Do, Func<long> Count)> Taps()
    {
        // Fetched once and read by two counts through all the logins, which therefore rely on a
        // login updating this object instead of replacing it.
        var hero = HeroModel.CurUseHeroGameData!;
        yield return (GameProtocolNumber.CmdHeroLvUpReq, Tap<HeroGrowUI>("commonButton"), () => hero.Level);
        // Level and stars share one button, so the view of the stars has to be chosen before each
        // press. The count joins both parts: star level 2 with 3 steps gives 203.
        yield return (GameProtocolNumber.CmdHeroStarLvUpReq, () =>
        {
            HeroGrowUI.ShowStars();
            Press<HeroGrowUI>("commonButton");
        }, () => hero.StarLevel * 100 + hero.UpStarCount);
        yield return (GameProtocolNumber.CmdWeaponSlotOutLevelUpReq, Tap<RunesUI>("upgradeButton"), () => RunesModel.WeaponRuneGameDatas[WeaponRunes].TotalLevel);
        // The upgrade screen works on the current ring, and the count reads this same one.
        MagicRingModel.SetCurMagic(MagicRingModel.AllGameDataList[0].ID);
        yield return (GameProtocolNumber.CmdRingLvUpReq, Tap<RingUpgradeUI>("strengthOnceButton"), () => MagicRingModel.AllGameDataList[0].BreakExp);
        yield return (GameProtocolNumber.CmdRingDrawAwardReq, Tap<MagicRingBoxUI>("roundOnceButton"), () => UserInfoModel.Diamond);
        yield return (GameProtocolNumber.CmdOpenTalentBoxReq, Tap<RunesBoxUI>("roundOnceButton"), () => UserInfoModel.Diamond);
        yield return (GameProtocolNumber.CmdOpenEquipBoxReq, Tap<EquipBoxUI>("randomOnceButton"), static () => EquipModel.EquipDataList.Count);
        yield return (GameProtocolNumber.CmdHeroBoxOpenReq, Tap<HeroBoxUI>("randomOnceButton"), static () => GameDataUtil.GetPropsCountByID(HeroHorn));
        yield return (GameProtocolNumber.CmdCoinDoubleReq, Tap<GoldTouchUI>("btn_OnceTouch"), static () => GoldTouchModel.TouchCount);
        yield return (GameProtocolNumber.CmdBuyEnergyReq, Tap<BuyActionPointUI>("costDiamondButton"), static () => UserInfoModel.DiamondBuyAPCount);
    }

    /// <summary>
    /// Only builds the action; nothing is pressed until it is called. A screen left open by the
    /// round before is used again.
    /// </summary>
    private Action Tap<T>(string button) where T : BaseUI => () =>
    {
        if (!UISystem.IsOpen<T>()) UISystem.Show<T>();
        Press<T>(button);
    };

    /// <summary>
    /// Arms the fault for the next such request and does nothing for None. The proxy wants the
    /// answer's name, which is found as the enum member one above the request.
    /// </summary>
    private void Break(GameProtocolNumber request, Fault fault)
    {
        if (fault == Fault.RequestLost) Server.Switches.CutAt(request);
        else if (fault == Fault.AnswerLost) Server.Switches.LoseAnswerTo(request);
        else if (fault == Fault.AnswerLate) Proxy.Spoil($"{request + 1}", Spoiling.Late);
    }

    /// <summary>
    /// Called at each poll, because these windows may open at any moment and would hide the buttons
    /// or halt the return. Does nothing when none is open.
    /// </summary>
    private static void CloseQuestions()
    {
        if (UISystem.IsOpen<ConfirmUI>()) Find<ConfirmUI>("confirmButton")()?.OnClick.Invoke();
        if (Find<ConfirmAdUI>("okBtn")() is { } video) video.OnClick.Invoke();
        Find<RunesWeaponUpgradeUI>("closeButton")()?.OnClick.Invoke();
        if (UISystem.IsOpen<GetItemTipsUI>()) UISystem.Get<GetItemTipsUI>()!.OnCloseButtonClick();
    }

    // The next login brings what the client has worked out.
    private void AssertAgreement(string after)
    {
        var known = PlayerState.Describe();
        LogInAgain();
        var said = PlayerState.Describe();
        // The comparison heeds order while Except does not: if lines differ only in order or
        // repetition, both lists in the message are empty.
        Assert.True(known.SequenceEqual(said), $"After {after} the client knows\n{string.Join('\n', known.Except(said))}\nand the server says\n{string.Join('\n', said.Except(known))}");
    }

    /// <summary>
    /// Waits for the veil first. Otherwise the wait for the game could end on the old state, before
    /// the break has shown.
    /// </summary>
    private void LogInAgain()
    {
        NetworkSystem.Disconnect("Debug断线测试");
        Until("the veil", static () => UISystem.IsOpen<ReconnectUI>());
        Until("the game", static () => IsPlaying);
        Settle();
    }

    /// <summary>
    /// Returns once an answer is there, whether it grants the request or refuses it.
    /// </summary>
    private void Ask(Google.Protobuf.IMessage request)
    {
        var isDone = false;
        NetworkSystem.Send(request, _ => isDone = true);
        Until(request.Descriptor.Name, () => isDone);
    }

    // Icons land, numbers roll, and badges wait for a moment.
    private void Settle()
    {
        // Unscaled time runs on even if the game slows or pauses its own clock.
        var end = Clock.UnscaledTime + 8;
        Until("the badges", () =>
        {
            CloseQuestions();
            return Clock.UnscaledTime >= end && IsPlaying;
        });
    }
}
