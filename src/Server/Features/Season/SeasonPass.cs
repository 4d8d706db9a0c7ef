/*
 * Runs the season pass: its levels, rewards, boxes and purchase, and the change from one season to
 * the next. Prepare compares the stored season number with the calendar, lets TurnTo swap the pass
 * when they differ, and then has SeasonQuests refresh the tasks in it. Feathers arrive through the
 * public Take and move the pass on in Gain. The claim handlers and Close share the private Take,
 * which marks a reward before it is handed out. The state also holds one former season, so that a
 * date which jumps back finds its pass again.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Features.Mail;
using Zelk.Server.Features.Vip;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features.Season;

/// <summary>The season's path: feathers fill its levels, and each level holds up to three rewards.</summary>
internal sealed class SeasonPass : Feature
{
    // The item that fills the path.
    private const int Feather = 20;

    private const int Free = 1;
    private const int ForVideo = 2;
    private const int Bought = 3;

    public override void Prepare(Player player)
    {
        var number = SeasonCalendar.NumberOf(player.Clock.Today);
        // The pass must exist and belong to the right season before Refresh, which reads it
        // without a null check and puts the task groups into it.
        if (player.State<SeasonState>().Pass == null || player.State<SeasonState>().Number != number)
            TurnTo(player, number);
        SeasonQuests.Refresh(player);
    }

    public override void BeginDay(Player player, bool isNewWeek)
    {
        // Prepare overwrites the number, so it is kept here to tell whether the season changed and
        // the client needs new dates.
        var before = player.State<SeasonState>().Number;
        Prepare(player);
        if (player.State<SeasonState>().Number != before)
            player.Push(new ActiveUpdateNotify { Active = SeasonCalendar.Describe(player.Clock) });
    }

    /// <summary>
    /// Returns true when the goods were feathers and went into the pass, and false for other items,
    /// which are left alone.
    /// </summary>
    public override bool Take(Player player, Goods goods)
    {
        if (goods.Item != Feather)
            return false;
        // Feathers of a day that is over come before Prepare, and what was lost to damage isn't there yet.
        if (player.State<SeasonState>().Pass == null)
            Prepare(player);
        Gain(player, goods.Count);
        return true;
    }

    // A client that was away when a season ended takes the new dates only for an update.
    public override IEnumerable<IMessage> Greet(Player player)
    {
        var season = SeasonCalendar.Describe(player.Clock);
        return [new ActiveNotify { Actives = { season } }, new ActiveUpdateNotify { Active = season }];
    }

    [Answers(GameProtocolNumber.CmdBattlePassInitReq)]
    public static Answer Show(Player player) => Answer.With(player.State<SeasonState>().Pass);

    [Answers(GameProtocolNumber.CmdBattlePassRewardReq, ModuleName.BattlePassport)]
    public static Answer Claim(Player player, BattlePassRewardReq request)
    {
        var pass = player.State<SeasonState>().Pass;
        // Only levels of this season's pass are searched, so the id of a level from another season
        // is refused here.
        if (Levels(pass).FirstOrDefault(row => row.ID == request.Id) is not { } row)
            return ErrorCode.BattlePassSerialError;
        if (row.Lv > pass.Lv)
            return ErrorCode.BattlePassLevelError;
        // The type must be one of the three rewards, and the bought one also needs the purchase.
        // This comes before Take, which would otherwise mark the reward as taken.
        if (request.Type is < Free or > Bought || (request.Type == Bought && !pass.HasBuy))
            return ErrorCode.CannotReceiveAward;
        if (Take(pass, row, request.Type) is not { } reward)
            return ErrorCode.HadReceiveAward;
        Tell(player, pass, reward);
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdBattlePassRewardOnceReq, ModuleName.BattlePassport)]
    public static Answer ClaimAll(Player player)
    {
        var pass = player.State<SeasonState>().Pass;
        // Rewards for videos join in only while a month card spares the player the videos;
        // otherwise they stay open for Claim.
        var gained = TakeAll(pass, MonthCards.SparesVideos(player, player.Clock.NowMs));
        if (gained.Count == 0)
            return ErrorCode.CannotReceiveAward;
        Tell(player, pass, Goods.Together(gained));
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdBattlePassBoxRewardReq, ModuleName.BattlePassport)]
    public static Answer OpenBox(Player player)
    {
        var pass = player.State<SeasonState>().Pass;
        if (pass.ExtraBox <= 0)
            return ErrorCode.BattlePassBoxNotEnoughError;
        // ExtraBox counts unopened boxes. Opening one doesn't lower state.Boxes, so it makes no
        // room for another under the season's limit.
        pass.ExtraBox--;
        player.Push(Level(pass));
        player.GainAndShow(Goods.Of(TableDataSystem.GetConstantItems(Constant.SeasonBoxes)));
        return ErrorCode.NoError;
    }

    [Answers(GameProtocolNumber.CmdBattlePassBuyReq, ModuleName.BattlePassport)]
    public static Answer Buy(Player player)
    {
        var pass = player.State<SeasonState>().Pass;
        if (pass.HasBuy)
            return ErrorCode.HadBuyError;
        if (TableDataSystem.GetConstantItems(Constant.SeasonPassPrice) is not [var price, ..])
            return ErrorCode.NoConfig;
        if (!player.TryPay(out var shortage, price))
            return shortage;
        // Levels reached earlier count as well: whoever buys at level 5 can then claim the bought
        // rewards of levels 1 to 5, as these have their own mark in Take.
        pass.HasBuy = true;
        player.Push(Level(pass));
        player.GainAndShow(Goods.Of(TableDataSystem.GetConstantItems(Constant.SeasonPassGifts)));
        return ErrorCode.NoError;
    }

    /// <summary>Goes on along the path. Beyond its last level each further one brings a box, up to a limit.</summary>
    private static void Gain(Player player, long feathers)
    {
        var (state, levels) = (player.State<SeasonState>(), Levels(player.State<SeasonState>().Pass).ToList());
        if (levels.Count == 0)
            return;
        var (pass, exp) = (state.Pass, state.Pass.Exp + feathers);
        // Exp holds only what was gained since the last level. With needs of 100 and 150, 260
        // feathers from level 0 take 100 for level 1 and 150 for level 2, and 10 remain. A need of
        // 0 ends the loop, which would otherwise take nothing off in each round.
        for (var need = Need(); exp >= need && need > 0; need = Need())
        {
            if (pass.Lv < levels[^1].Lv)
            {
                pass.Lv++;
            }
            else if (state.Boxes < TableDataSystem.GetConstant(Constant.SeasonBoxes))
            {
                state.Boxes++;
                pass.ExtraBox++;
            }
            else
            {
                // With the last level reached and the boxes used up, the bar stays exactly full
                // and further feathers are dropped.
                exp = need;
                break;
            }
            exp -= need;
        }
        pass.Exp = (int)Math.Min(exp, int.MaxValue);
        player.Push(Level(pass));

        // The row at index Lv is the step to the next level, as level 0 is left out of the list;
        // this relies on rows in rising order without gaps. Past the end the last row's need goes
        // on, now for boxes.
        int Need() => levels[Math.Min(pass.Lv, levels.Count - 1)].ActivityExp;
    }

    // A date that is wrong only once, or another time zone, leads to another season and back.
    private static void TurnTo(Player player, int number)
    {
        // Tasks are settled while their pass is still the current one, since SeasonQuests looks at
        // the current pass to see whether it was bought.
        var state = player.State<SeasonState>();
        foreach (var group in state.Pass?.Quests ?? [])
            SeasonQuests.Settle(player, group);
        // The state object itself stays and its values are swapped, so what it held is first moved
        // into a new object. The Pass in it is the same object, not a copy.
        var (left, former) = (new SeasonState { Number = state.Number, Pass = state.Pass, Boxes = state.Boxes }, state.Former);
        var next = former?.Number == number ? former
            : new SeasonState { Number = number, Pass = new BattlePassInitResp { BattlePassOrder = SeasonCalendar.OrderOf(number) } };
        (state.Number, state.Pass, state.Boxes) = (next.Number, next.Pass, next.Boxes);
        // Rewards go out only when time moves forward; after a step back the season left behind
        // still lies ahead.
        if (left.Number < number)
            Close(player, left);
        // Who bought it while the date lay far back has paid for the season that it is.
        if (left.Pass is { HasBuy: true } && player.Clock.IsRightSince(player.Clock.BeginningOf(SeasonCalendar.FirstDayOf(left.Number))))
            (left.Pass.HasBuy, state.Pass.HasBuy) = (false, true);
        // An unplayed pass isn't worth keeping and would push out a former season that was played.
        if (next != former && !IsPlayed(left.Pass))
            return;
        // There is room for one former season, so the older one is paid out before it is replaced.
        if (next != former && former != null)
            Close(player, former);
        state.Former = left;
    }

    // What was reached isn't lost with the season. It is marked as taken: the season may come back.
    private static void Close(Player player, SeasonState season)
    {
        if (season.Pass is not { } pass)
            return;
        // Month cards are judged at the moment the season ended, not at the login that may come
        // much later.
        var endMs = player.Clock.BeginningOf(SeasonCalendar.FirstDayOf(season.Number + 1));
        var left = TakeAll(pass, MonthCards.SparesVideos(player, endMs));
        for (; pass.ExtraBox > 0; pass.ExtraBox--)
            left.AddRange(Goods.Of(TableDataSystem.GetConstantItems(Constant.SeasonBoxes)));
        MailFeature.SendLeftovers(player, MailFeature.AfterSeason, left);
    }

    private static bool IsPlayed(BattlePassInitResp? pass) => pass is { HasBuy: true } or { Lv: > 0 } or { Exp: > 0 };

    // Level 0 is where everybody begins; it holds nothing.
    private static IEnumerable<BattlePassRewardTableData> Levels(BattlePassInitResp pass) =>
        TableDataSystem.GetAllBattlePassRewardTableData().Where(row => row.BelongBP == pass.BattlePassOrder && row.Lv > 0);

    /// <summary>Takes what lies ready, for videos only what needs none.</summary>
    private static List<Goods> TakeAll(BattlePassInitResp pass, bool needsNoVideos)
    {
        // The order here is also the order within each level: free, then bought, then video.
        int[] types = [Free, .. pass.HasBuy ? [Bought] : (int[])[], .. needsNoVideos ? [ForVideo] : (int[])[]];
        var gained = new List<Goods>();
        foreach (var row in Levels(pass).Where(row => row.Lv <= pass.Lv))
            foreach (var type in types)
                if (Take(pass, row, type) is { } reward)
                    gained.Add(reward);
        return gained;
    }

    /// <returns>None when it was taken before.</returns>
    private static Goods? Take(BattlePassInitResp pass, BattlePassRewardTableData row, int type)
    {
        // Levels get an entry when something is first taken from them; no entry means that nothing
        // was.
        var taken = pass.BattlePasses.FirstOrDefault(level => level.Id == row.ID);
        if (taken == null)
            pass.BattlePasses.Add(taken = new BattlePassRewardProtocal { Id = row.ID });
        if (type switch { Free => taken.HasReceive, ForVideo => taken.AdHasReceive, _ => taken.SpHasReceive })
            return null;
        if (type == Free) taken.HasReceive = true;
        else if (type == ForVideo) taken.AdHasReceive = true;
        else taken.SpHasReceive = true;
        return type switch { Free => row.RewardFree, ForVideo => row.RewardAD, _ => row.RewardBP };
    }

    private static void Tell(Player player, BattlePassInitResp pass, params ReadOnlySpan<Goods> gained)
    {
        // Sends the marks of all levels touched so far, not just the new one, and does so before
        // the goods are shown.
        player.Push(new BattlePassRewardUpdateNotify { BattlePasses = { pass.BattlePasses } });
        player.GainAndShow(gained);
    }

    private static BattlePassLevelUpdateNotify Level(BattlePassInitResp pass) =>
        new() { HasBuy = pass.HasBuy, Lv = pass.Lv, Exp = pass.Exp, ExtraBox = pass.ExtraBox };
}
