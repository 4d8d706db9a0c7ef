using Com.Zelk.Protocol;
using Google.Protobuf;
using Zelk.Server.Players;

namespace Zelk.Server.Features.Events;

/// <summary>Gifts for coming back, the first seven days, videos and patrols. None has begun yet.</summary>
internal sealed class EventFeature : Feature
{
    private const int FirstGroup = 1;

    public override void BeginDay(Player player, bool isNewWeek) => player.Push(Movies(player));

    public override IEnumerable<IMessage> Greet(Player player) =>
    [
        new OnlineGiftInfoNotify(),
        new SevenLoginGiftNotify { LoginGiftOpenTimeMs = player.Profile.CreateTimeMs },
        new SevenGoalListNotify { SevenGoalOpenTimeMs = player.Profile.CreateTimeMs },
        new PayFeedbackNotify { GroupId = FirstGroup },
        new AwardSignNotify { GroupId = FirstGroup },
        new PatrolTreasureChestNotify(),
        Movies(player),
    ];

    private static DailyMovieWeekNotify Movies(Player player) => new() { CurrentDayNum = GameClock.DayOfWeek(player.Clock.Today) };
}
