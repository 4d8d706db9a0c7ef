using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Road;

/// <summary>What a day gives beside the road: the free entries and sweeps of all dungeons, and a run through the endless night.</summary>
internal sealed class SideWays(Session session)
{
    // Who lost in a dungeon tries again when this much stronger.
    private const double Courage = 1.1;

    private static readonly TimeSpan timeOfDungeon = TimeSpan.FromMinutes(4);
    private static readonly TimeSpan timeOfBosses = TimeSpan.FromMinutes(4);

    private readonly Dictionary<int, long> lostAt = [];

    public void Go()
    {
        foreach (var id in DungeonModel.DungeonItems.Where(static dungeon => dungeon.Unlock).Select(static dungeon => dungeon.Id).ToList())
        {
            while (Find(id) is { LeftFreeCount: > 0 } dungeon && Enter(dungeon)) { }
            while (Find(id) is { MaxDifficulty: > 0 } dungeon && session.Ask(new DungeonsBattleSweepReq { DungeonsId = dungeon.Ids[dungeon.MaxDifficulty - 1] })) { }
        }
        HoldOutTheNight();
    }

    // Every login makes them anew.
    private static DungeonModel.ItemData? Find(int id) => DungeonModel.DungeonItems.Find(dungeon => dungeon.Id == id);

    private bool Enter(DungeonModel.ItemData dungeon)
    {
        var isNew = dungeon.MaxDifficulty < dungeon.Ids.Length && UserInfoModel.BattlePower > lostAt.GetValueOrDefault(dungeon.Id) * Courage;
        if (isNew)
        {
            if (!session.Fight(dungeon)) lostAt[dungeon.Id] = UserInfoModel.BattlePower;
            return true;
        }
        if (dungeon.MaxDifficulty == 0 || !session.Ask(new DungeonsBattleStartReq { DungeonsId = dungeon.Ids[dungeon.MaxDifficulty - 1] })) return false;
        // What was won once is won again.
        session.Clock.Pass(timeOfDungeon);
        session.Ask(new DungeonsBattleEndReq { IsWin = true });
        return true;
    }

    // tools/Night tells how many runs each chapter takes; it pays hardly anything that helps on the road.
    private void HoldOutTheNight()
    {
        var chapter = TableDataSystem.GetAllMowChapterTableData()[0];
        if (!session.Ask(new MowBattleBeginReq { ChapterId = chapter.ID })) return;
        session.Clock.Pass(TimeSpan.FromSeconds(chapter.EndTime) + timeOfBosses);
        session.Ask(new MowBattleEndReq { ChapterId = chapter.ID, IsWin = true, GameTime = chapter.EndTime * 1000L });
    }
}
