/*
 * Keeps two lists in step with game time: the groups still to come and the waves now running.
 * AdvanceWaves gives each entry its own clock, calls Prepare when a group reaches Lead and Begin
 * when it reaches its row's time, and Begin turns the group into waves. Each wave then calls
 * Create at NextAt until its Number is reached, and Create makes an enemy or hands a boss to
 * CallBoss. While isPaused is set no clock here moves, so the timetable resumes where it stood.
 */
namespace GameFramework;

/// <summary>The timetable of the run: groups of waves, and the waves that come now. A boss stops it.</summary>
public sealed partial class MowEnemySpawner
{
    // Pools are filled this long before a group.
    private const float LeadSeconds = 10;
    private const float ShortestLead = 0.1f;

    private readonly List<Group> groups = [];
    private readonly List<Wave> waves = [];
    private bool isPaused;

    private void AdvanceWaves(float seconds)
    {
        for (var i = 0; i < groups.Count && !isPaused; i++)
        {
            var group = groups[i];
            group.Time += seconds;
            if (!group.IsPrepared && group.Time >= group.Lead)
            {
                group.IsPrepared = true;
                Prepare(group.Row);
            }
            if (group.Time < group.Row.Time) continue;
            // Stepping back keeps the next group, which slides into this place, from being
            // skipped.
            groups.RemoveAt(i--);
            Begin(group.Row);
        }
        for (var i = 0; i < waves.Count && !isPaused; i++)
        {
            var wave = waves[i];
            wave.Time += seconds;
            // A long step catches up on the enemies that are due, one by one. isPaused is asked
            // each time, because Create may call a boss.
            while (wave.Created < wave.Row.Number && wave.Time >= wave.NextAt && !isPaused)
            {
                // Counted first, so a monster that can't be made uses up its turn and is not tried
                // again.
                wave.Created++;
                Create(wave);
            }
            if (wave.Created >= wave.Row.Number) waves.RemoveAt(i--);
        }
    }

    private void Begin(MowWaveGroupTableData group)
    {
        var kind = (MowWaveGroupEvent)group.EventType;
        if (kind is MowWaveGroupEvent.Elite or MowWaveGroupEvent.WaveComing or MowWaveGroupEvent.BossComing) MowManager.TriggerRefreshCameraSize = true;
        if (kind is MowWaveGroupEvent.WaveComing or MowWaveGroupEvent.BossComing) Event_OnAnnounced.Raise(kind);
        // The cast below holds because soldier, elite and boss have the same numbers, 1 to 3, in
        // both enums.
        if (kind is not (MowWaveGroupEvent.Soldier or MowWaveGroupEvent.Elite or MowWaveGroupEvent.Boss)) return;
        foreach (var wave in WavesOf(group))
            waves.Add(new(wave, (MowEnemyType)group.EventType));
    }

    private void Create(Wave wave)
    {
        if (wave.Type == MowEnemyType.Boss)
        {
            CallBoss(wave.Row);
            return;
        }
        if (MowManager.Data.GetInstanceFromMonsterId(wave.Row.MonsterId) is not { } made) return;
        made.Transform.Position = new(GetRandomPosition(), 0);
        made.GetComponent<MowEnemy>()?.OnInit(wave.Row, wave.Type);
        if (wave.Type == MowEnemyType.Elite) LogArrival("生成精英怪", wave.Row);
    }

    private static void LogArrival(string what, MowWaveTableData wave)
    {
        if (TableDataSystem.GetSingleMowMonsterTableData(wave.MonsterId) is { } monster) Debug.Log($"{what}_怪物ID:{monster.ID} {monster.Name}");
    }

    private sealed class Group(MowWaveGroupTableData row)
    {
        public MowWaveGroupTableData Row => row;

        /// <summary>
        /// A group at 30 seconds is prepared at 20, one at 6 already at 0.1.
        /// </summary>
        public float Lead { get; } = row.Time >= LeadSeconds ? row.Time - LeadSeconds : ShortestLead;

        public float Time { get; set; }

        public bool IsPrepared { get; set; }
    }

    private sealed class Wave(MowWaveTableData row, MowEnemyType type)
    {
        public MowWaveTableData Row => row;

        public MowEnemyType Type => type;

        public int Created { get; set; }

        public float Time { get; set; }

        /// <summary>
        /// With a delay of 2 and an interval of 0.5 the first enemy comes at 2.5 and the second at
        /// 3; a negative delay counts as none.
        /// </summary>
        public float NextAt => Math.Max(0, row.DelayTime) + (Created + 1) * row.IntervalTime;
    }
}
