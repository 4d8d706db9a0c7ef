/*
 * Walks a guest through the shop panels against a running server: presses the buttons, waits for
 * the reply and compares coins, diamonds and models. Most tests start with Begin, which raises the
 * player far enough for the shops to be open, and use Gain for the money they need. Until drives
 * the game meanwhile, so a condition has to hold at some point instead of at once. Tests about
 * midnight replace the client's clock and leave the server's as it is.
 */
using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Objects;
using Zelk.Tables;
using Zelk.Texts;

namespace Zelk.Game.Tests.Shops;

/// <summary>A player in the shops, from the tap to the goods.</summary>
public sealed class ShoppingTests : PlayTest
{
    private const int Diamond = 2;
    private const int StarCoin = 25;

    [Fact]
    public void Star_coins_that_are_missing_are_offered_bought_and_spent()
    {
        Begin();
        // The player has no star coins yet, so a price of 98 opens the offer of coins instead of
        // buying.
        UserInfoModel.Buy(new(new(StarCoin, 98), GiftPriceType.Props, RechargeBuyType.direct, "", giftID: 1), null);
        Assert.True(UISystem.IsOpen<CoinUITips>());
        Press<CoinUITips>("buyBtn");
        Until("the star coins", static () => UserInfoModel.Coin == 98);
        UISystem.Hide<CoinUITips>();

        var diamonds = UserInfoModel.Diamond;
        UISystem.Show<CoinUI>();
        Press<CoinUI>("buyBtn");
        Press<ConfirmUI>("confirmButton");
        // The first purchase of a pack brings twice as much.
        Until("the diamonds", () => UserInfoModel.Diamond == diamonds + 200);
        // The 98 coins that were just bought are the price of the pack, so none may be left.
        Assert.Equal(0, UserInfoModel.Coin);
        Assert.True(RechargeModel.isFirstRecharge(1));
    }

    [Fact]
    public void A_purchase_whose_reply_was_lost_is_made_once_and_shown_after_the_next_login()
    {
        Begin();
        Gain(StarCoin, 1_000);
        // The line is cut at the very request that buys, so the client can't know whether the
        // purchase was made.
        Server.Switches.CutAt(GameProtocolNumber.CmdFirstRechargeBuyReq);
        UISystem.Show<FirstRechargeUI>();
        Press<FirstRechargeUI>("buyButton");
        Press<ConfirmUI>("confirmButton");
        Until("the end of the line", static () => !NetworkSystem.IsOpen);
        // This press answers the panel about the lost line, not the purchase that was confirmed
        // above.
        Press<ConfirmUI>("confirmButton");
        Until("the game", static () => NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>() && UserInfoModel.RoleID != 0);
        Until("the state of the pack", static () => FirstRechargeModel.FirstRechageGameDatas.Count > 0);
        var isBought = FirstRechargeModel.FirstRechageGameDatas[1000].IsUnlock;
        // Both outcomes are allowed as long as they agree: pack open and 1,000 - 98 = 902 coins,
        // or pack closed and all 1,000. Paying twice would leave 804.
        Assert.Equal(isBought ? 902 : 1_000, UserInfoModel.Coin);
    }

    [Fact]
    public void An_offer_whose_hero_has_come_already_makes_room_for_the_next()
    {
        const int Kip = 1003;
        Begin();
        Gain(StarCoin, 98);
        UISystem.Show<FirstRechargeUI>();
        Press<FirstRechargeUI>("buyButton");
        Press<ConfirmUI>("confirmButton");
        Until("the first pack", static () => FirstRechargeModel.FirstRechageGameDatas[1000].IsUnlock);
        Assert.Equal((true, false), Tabs());

        UISystem.Hide<FirstRechargeUI>();
        // The hero is unlocked in the client's model while the panel is hidden; the tabs are
        // worked out afresh when it is shown again.
        HeroModel.UnlockHero(new Hero { Id = Kip });
        UISystem.Show<FirstRechargeUI>();
        Assert.Equal((false, true), Tabs());
        AssertReads(1918001);

        static (bool Second, bool Third) Tabs() => (IsShown("firstChargeToggle2"), IsShown("firstChargeToggle3"));

        // Looks at the tab's own switch and only inside this panel.
        static bool IsShown(string tab) => TransformUtil.RecursiveFindChild(UISystem.Get<FirstRechargeUI>()!.Transform, tab)!.SceneObject.IsActive;
    }

    [Fact]
    public void A_video_is_asked_for_first_until_the_player_wants_no_more_questions_today()
    {
        Begin();
        var verdicts = new List<bool>();
        MovieModel.StartMoviePlay(verdicts.Add, source: "BuyActionPoint");
        Press<ConfirmAdUI>("closeButton");
        // Closing the question is an answer too: the caller hears false without any wait.
        Assert.Equal([false], verdicts);

        MovieModel.StartMoviePlay(verdicts.Add, source: "BuyActionPoint");
        // The box has to be ticked before the confirmation; that is what lets the third video
        // start without a question.
        UISystem.Get<ConfirmAdUI>()!.SceneObject.FindInTree("toggleOn")!.GetComponent<ToggleButton>()!.IsOn = true;
        Press<ConfirmAdUI>("okBtn");
        Until("the reward", () => verdicts.Count == 2);
        // One video was refused and one was watched, and only the latter counts.
        Assert.Equal(1, MovieModel.GetCurrentDailyMovieProtocol()!.WatchCount);

        MovieModel.StartMoviePlay(verdicts.Add, source: "BuyActionPoint");
        Assert.False(UISystem.IsOpen<ConfirmAdUI>());
        Until("the next reward", () => verdicts.Count == 3);
        Assert.Equal([false, true, true], verdicts);
    }

    [Fact]
    public void Draws_show_what_was_won_also_when_they_end_the_round()
    {
        Begin();
        Gain(Diamond, 10_000);
        // The gains bring lists of their own, which have to be closed before the draws so that
        // they aren't taken for prizes.
        See("the gifts");
        for (var draw = 0; draw < 3; draw++)
        {
            UISystem.Show<MagicRingBoxUI>();
            Press<MagicRingBoxUI>("roundManyButton");
            See("the prizes");
            UISystem.Hide<MagicRingBoxUI>();
        }
        // Three presses have taken 15 prizes: all 10 of round 1 and 5 of round 2. Round 3 is
        // untouched, as the labels below confirm.
        Assert.Equal((2, 5), (MagicRingModel.RingBoxGameData.CurRound, MagicRingModel.RingBoxGameData.RemainAwardCount));
        UISystem.Show<MagicRingBoxUI>();
        // The label shows the round whose toggle is on, so each toggle is switched before its text
        // is read.
        Assert.Equal(["Prizes left: 0/10", "Prizes left: 5/10", "Prizes left: 10/10"], ((string[])["round1", "round2", "round3"]).Select(static round =>
        {
            PartOf<MagicRingBoxUI>(round).GetComponent<ToggleButton>()!.IsOn = true;
            return PartOf<MagicRingBoxUI>("remainPropsCount").GetComponent<Label>()!.Text;
        }));
        UISystem.Hide<MagicRingBoxUI>();

        UISystem.Show<RunesBoxUI>();
        Press<RunesBoxUI>("roundManyButton");
        See("the runes");
        UISystem.Hide<RunesBoxUI>();

        UISystem.Show<EquipBoxUI>();
        Press<EquipBoxUI>("randomTenButton");
        Until("the equipment", static () => UISystem.IsOpen<GetItemTipsUI>());
        Assert.Equal(10, EquipModel.EquipDataList.Count(static piece => piece.Quality >= 2));
    }

    [Fact]
    public void A_month_card_brings_its_sweeps_at_once()
    {
        Begin();
        Gain(StarCoin, 498);
        UISystem.Show<StageDetailUI>();
        var before = SweepsLeft();
        NetworkSystem.Send(new CardBuyReq { CardTypeId = 1001 });
        Until("more sweeps", () => SweepsLeft() == before + 5);

        // The number is the last word of the label, so a text that ends in " 15" gives 15.
        static int SweepsLeft() => int.Parse(PartOf<StageDetailUI>("sweepsLeftText").GetComponent<Label>()!.Text.Split(' ')[^1]);
    }

    [Fact]
    public void A_free_golden_touch_is_left_to_whoever_paid_for_twenty()
    {
        PlayAsGuest();
        Earn("item gain 2 100000");
        UISystem.Show<GoldTouchUI>();
        // Two paid rounds of ten come first. The list of winnings has to be gone before the next
        // press can reach the button.
        for (var paid = 10; paid <= 20; paid += 10)
        {
            Press<GoldTouchUI>("btn_TenTouch");
            Until($"{paid} touches", () => GoldTouchModel.TouchCount == paid);
            Until("a breath", static () => !UISystem.IsOpen<GetItemTipsUI>());
        }
        Press<GoldTouchUI>("btn_OnceTouch");
        // After twenty paid touches the single one must still use up a free try.
        Until("the free one", static () => GoldTouchModel.LeftFreeCount < GoldTouchModel.MaxFreeCount);
    }

    [Fact]
    public void Funds_pay_for_stages_that_were_won_before_the_login()
    {
        PlayAsGuest();
        Earn("chapter openAllChapter");
        // The stages were opened in the session before, so the fund has to learn of them from the
        // login alone.
        Start();
        Press<LoginUI>("startGameButton");
        Until("the lobby", static () => IsInLobby);
        Until("the steps of the first fund", static () => FundModel.AdventureFundGameDataDic.Values.FirstOrDefault() is { } steps
            && steps.TrueForAll(static step => step.FreeReceiveStatus == ReceiveAwardStatus.CanReceive));

        var fund = TableDataSystem.GetAllFundCollectionTableData().First(static row => row.FundType == Zelk.Tables.FundType.eAdventureFund);
        var first = FundModel.AdventureFundGameDataDic[fund.FundGroup][0].ID;
        // The request carries the fund's ID, while the model keeps its steps under the row's
        // FundGroup.
        NetworkSystem.Send(new FundOnceReceiveReq { FundGroup = fund.ID, FundId = first, IsFree = true });
        Until("the first step", () => Status() == ReceiveAwardStatus.Received);
        // Another login shows that the server remembers the step as received, and not just the
        // client.
        Start();
        Press<LoginUI>("startGameButton");
        Until("the lobby", static () => IsInLobby && FundModel.AdventureFundGameDataDic.Count > 0);
        Assert.Equal(ReceiveAwardStatus.Received, Status());

        // Looks the step up anew at each call, so it also works with the data that comes after the
        // restart.
        ReceiveAwardStatus Status() => FundModel.AdventureFundGameDataDic[fund.FundGroup][0].FreeReceiveStatus;
    }

    [Fact]
    public void Tasks_of_the_season_begin_anew_also_for_a_clock_that_is_ahead()
    {
        Begin();
        var (asked, ahead) = (0, TimeSpan.FromDays(1));
        NetworkSystem.OnBeforeSend += (request, _) => asked += request == GameProtocolNumber.CmdBattlePassInitReq ? 1 : 0;
        // The function reads the variable at each call, so raising it further down moves the
        // client's clock without setting it again.
        TimerSystem.MonotonicMilliseconds = () => (ServerClock.GetUtcNow() + ahead).ToUnixTimeMilliseconds();
        Until("the first question", () => asked > 0 && !NetworkSystem.IsWaiting);
        // Counting starts over once the first reply is in. With the clock a minute further on, the
        // client has to ask again.
        asked = 0;
        ahead += TimeSpan.FromMinutes(1);
        Until("the next", () => asked > 0);
    }

    [Fact]
    public void An_open_shop_fills_its_shelves_anew_at_midnight()
    {
        Begin();
        var filled = 0;
        // A named function, so that the very same handler can be taken off the static event at the
        // end and doesn't count for later tests.
        void Count() => filled++;
        MallModel.Event_DailySelectRequestEnd += Count;
        UISystem.Show<MallUI>();
        Until("the offers", () => filled > 0 && !NetworkSystem.IsWaiting);
        filled = 0;
        // Only the client's clock jumps a day ahead, which must make the open shop ask for its
        // offers again.
        TimerSystem.MonotonicMilliseconds = () => ServerClock.GetUtcNow().AddDays(1).ToUnixTimeMilliseconds();
        Until("those of the next day", () => filled > 0);
        MallModel.Event_DailySelectRequestEnd -= Count;
    }

    [Fact]
    public void An_exchange_in_the_open_shop_turns_possible_with_what_comes_into_the_bag()
    {
        Begin();
        Gain(4, 1_000_000);
        Gain((int)Currency.Gold, 100_000_000);
        Gain(Diamond, 100_000);
        UISystem.Show<MallUI>();
        // Asks for new shelves until an exchange turns up that the player can't afford, as the
        // test needs one to start from.
        MallModel.RefreshDailySelect();
        Until("an exchange", static () => !NetworkSystem.IsWaiting && HasTooDear());
        // Gain lets the game run on, so the rows are copied first instead of walking through a
        // dictionary that may change. The full price is given for each, so two rows that want the
        // same item are both covered.
        foreach (var row in MallModel.DailySelectDataDict.Keys.Select(static id => TableDataSystem.GetSingleShopPickTableData(id)!).ToList())
            if (row.ShopType == 3) Gain(row.PriceType, row.Price);
        Assert.False(HasTooDear());

        // Goes by the colour mark that the price label carries when the player has too little.
        static bool HasTooDear() => All<MallItem>.Running.Any(static row =>
            row.SceneObject.FindInTree("costValue")!.GetComponent<Label>()!.Text.Contains(ColorDefine.PropsCountNotEnough));
    }

    private static SceneObject PartOf<T>(string name) where T : BaseUI => UISystem.Get<T>()!.SceneObject.FindInTree(name)!;

    /// <summary>
    /// Waits for the ring box because the modules open some time after the experience has arrived.
    /// </summary>
    private void Begin()
    {
        PlayAsGuest();
        Gain(4, 8_000);
        Until("the ring box", static () => ModuleUnlockSystem.IsModuleUnlocked(ModuleName.RingBox));
    }

    // One list after the other, as a player would.
    private void See(string what)
    {
        var isDone = false;
        void End() => isDone = true;
        GetItemTipsUI.Event_AllSeen += End;
        // Closes whichever list is open at each look, until the event tells that the last one was
        // seen. The handler is attached before the wait so that an early end isn't missed.
        Until(what, () =>
        {
            if (UISystem.IsOpen<GetItemTipsUI>()) UISystem.Get<GetItemTipsUI>()!.OnCloseButtonClick();
            return isDone;
        });
        GetItemTipsUI.Event_AllSeen -= End;
    }

    /// <summary>
    /// Returns once the server has answered the command, so the caller can spend what was given.
    /// </summary>
    private void Gain(int item, long count)
    {
        var isDone = false;
        NetworkSystem.Send(new GMCommandReq { Command = $"item gain {item} {count}" }, _ => isDone = true);
        Until("the gift", () => isDone);
    }
}
