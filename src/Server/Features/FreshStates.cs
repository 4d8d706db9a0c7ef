/*
 * Sends a fixed set of starting states at each login. They are built anew in Greet from the
 * profile, the day and the first row of the main tasks, and nothing is stored, so what a player
 * does leaves no trace in them beyond those values. FeatureCatalogue calls Greet and sorts the
 * result together with the pushes of the other features.
 */
using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;
using Zelk.Tables;

namespace Zelk.Server.Features;

/// <summary>
/// The states of features that are pushed at login but whose requests nobody answers yet: nothing of them has begun.
/// A feature that gets requests takes its line away from here.
/// </summary>
internal sealed class FreshStates : Feature
{
    private const int FirstGroup = 1;
    private const int HeroBox = 1001;
    /// <summary>
    /// Only a number sent to the client as the most sweeps; nothing here counts against it.
    /// </summary>
    private const int NoLimit = 99999;

    public override IEnumerable<IMessage> Greet(Player player)
    {
        var created = player.State.Profile.CreateTimeMs;
        // The order here matters only among pushes that FeatureCatalogue doesn't name in its first
        // ones: its sort is stable, so those stay as listed, while the box, VIP and card states
        // move forward. An empty table of main tasks gives the task id 0.
        return
        [
            new OpenEquipBoxNotify(),
            new UpdateVipNotify { Level = player.State.Profile.VipLevel, DayNum = 1 },
            new CardNotify(),
            new TaskListNotify(),
            new AchievementListNotify(),
            new MainTaskNotify { Taskid = TableDataSystem.GetAllMainTaskTableData().FirstOrDefault()?.ID ?? 0 },
            new HeroBoxNotify { HeroBoxes = { new HeroBoxProtocol { HeroBoxId = HeroBox } } },
            new OnlineGiftInfoNotify(),
            new GiftInfoListNotify(),
            new FirstRechargeNotify(),
            new FundNotify(),
            new SevenLoginGiftNotify { LoginGiftOpenTimeMs = created },
            new ZeroGiftNotify { StartTimeMs = created },
            new SevenGoalListNotify { SevenGoalOpenTimeMs = created },
            new PayFeedbackNotify { GroupId = FirstGroup },
            new AwardSignNotify { GroupId = FirstGroup },
            new CoinDoubleInfoNotify(),
            new AdvBoxNotify(),
            new DirectRechargeNotify(),
            new DailyMovieWeekNotify { CurrentDayNum = GameClock.DayOfWeek(player.State.Day) },
            new ActiveNotify(),
            new AdvHandbookNotify(),
            new MowHandbookNotify(),
            new PatrolTreasureChestNotify(),
            new BattleSweepingNotify { SweepMaxNum = NoLimit },
            new ChapterAwardReceiveListNotify(),
            new DungeonsInitNotify(),
            new MailInitNotify(),
            new RedPackInfoNotify(),
        ];
    }
}
