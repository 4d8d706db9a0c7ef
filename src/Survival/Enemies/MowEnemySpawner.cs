/*
 * Drives the enemy side of a run: OnStarted reads the chapter's wave groups, counts the bosses and
 * fits the spawn area, and OnUpdate then moves the timetable, the pools and a called boss, in that
 * order. The spawn area and chapterType are static, so GetRandomPosition needs no instance, but
 * RefreshSpawnPosition has to run before it. Prepare and FillPools share waveCountDict, which
 * holds how many of each monster the coming group needs, and spread the filling over several
 * frames.
 */
using Zelk.Platform;

namespace GameFramework;

/// <summary>Turns the chapter's waves into enemies around the view. It lives with the hero.</summary>
public sealed partial class MowEnemySpawner : Component
{
    private const int CapacityIncreaseDelta = 10;
    private const float SpawnPosExtend = 0.5f;
    private const float CorridorHalf = 5;
    private const float ArenaHalf = 10;

    private static Vector2 spawnerLeftBottom, spawnerRightTop;
    private static int chapterType;

    private readonly Dictionary<int, int> waveCountDict = [];
    private bool isEnsuringPoolCapacity;

    static MowEnemySpawner() => Statics.Register(typeof(MowEnemySpawner), static () => { });

    /// <summary>A wave or a boss is on its way.</summary>
    public static event Action<MowWaveGroupEvent>? Event_OnAnnounced;

    /// <summary>Fits the places where enemies appear to what the camera shows.</summary>
    public void RefreshSpawnPosition()
    {
        chapterType = TableDataSystem.GetSingleMowChapterTableData(MowManager.Data.MowChapterIdSelect.Value)?.Type ?? 0;
        var halfHeight = MowManager.MowCamera?.HalfHeight ?? MowManager.CameraOrthographicSizeStart;
        // At a half height of 9 and 1920 by 1080 pixels this is 16, so type 1 gets x from -16.5 to
        // 16.5 and y from -10 to 9.5.
        var halfWidth = halfHeight * Display.PixelSize.X / Display.PixelSize.Y;
        var (bottom, top) = (-1 - halfHeight, halfHeight + SpawnPosExtend);
        (spawnerLeftBottom, spawnerRightTop) = chapterType switch
        {
            1 => (new(-SpawnPosExtend - halfWidth, bottom), new(halfWidth + SpawnPosExtend, top)),
            2 => (new(-CorridorHalf, bottom), new(CorridorHalf, top)),
            3 => (new(-ArenaHalf), new(ArenaHalf)),
            _ => (spawnerLeftBottom, spawnerRightTop),
        };
    }

    /// <summary>A place just outside the view: on all sides, at both ends of a corridor, or on the rim of an arena.</summary>
    public static Vector2 GetRandomPosition()
    {
        var (low, high) = (spawnerLeftBottom, spawnerRightTop);
        var hero = MowPlayer.Default is { } player ? player.Transform.Position.Flat() : Vector2.Zero;
        // Type 1 takes a rim that walks with the hero; a corridor follows only in y and keeps its
        // fixed width; an arena stays fixed in the world. An unknown type gives zero.
        return chapterType switch
        {
            1 => hero + OnRim(low, high),
            2 => new(Chance.Range(low.X, high.X), Either(low.Y, high.Y) + hero.Y),
            3 => OnRim(low, high),
            _ => Vector2.Zero,
        };

        // One toss picks the left and right sides or the lower and upper ones; the other
        // coordinate is drawn along the side.
        static Vector2 OnRim(Vector2 low, Vector2 high) => Chance.Range(0, 2) == 0
            ? new(Either(low.X, high.X), Chance.Range(low.Y, high.Y))
            : new(Chance.Range(low.X, high.X), Either(low.Y, high.Y));

        static float Either(float a, float b) => Chance.Range(0, 2) == 0 ? a : b;
    }

    protected override void OnStarted()
    {
        foreach (var row in ToolsUtil.GetMowWaveGroupFromChapterId(MowManager.Data.MowChapterIdSelect.Value))
        {
            groups.Add(new(row));
            if (row.EventType == (int)MowWaveGroupEvent.Boss) MowInGameModel.BossCount++;
        }
        RefreshSpawnPosition();
    }

    protected override void OnUpdate()
    {
        AdvanceWaves(Clock.Delta);
        if (isEnsuringPoolCapacity) FillPools();
        AdvanceBoss(Clock.Delta);
    }

    protected override void OnDestroyed() => ForgetBoss();

    // Enemies wait in their pools before their wave begins: made all at once they would cost a frame.
    private void Prepare(MowWaveGroupTableData group)
    {
        if (group.EventType > (int)MowWaveGroupEvent.Boss) return;
        // Counts of a group that is still being filled are dropped here; the new group takes over.
        waveCountDict.Clear();
        foreach (var wave in WavesOf(group))
            waveCountDict[wave.MonsterId] = waveCountDict.GetValueOrDefault(wave.MonsterId) + wave.Number;
        isEnsuringPoolCapacity = true;
    }

    private void FillPools()
    {
        var data = MowManager.Data;
        var isDone = true;
        var sum = 0;
        foreach (var (monster, count) in waveCountDict)
        {
            sum += count;
            var capacity = data.GetMonsterPoolCapacity(monster);
            if (capacity >= count) continue;
            // Grows by at most ten a frame: 35 from an empty pool go 10, 20, 30, 35, and a fifth
            // frame finds nothing left to do.
            data.EnsureMonsterPoolCapacity(monster, Math.Min(count, capacity + CapacityIncreaseDelta));
            isDone = false;
        }
        // One damage text for each enemy of the group, grown in the same steps. The work ends only
        // in a frame in which no pool had to grow.
        var numbers = data.GetDamageTextPoolCapacity();
        if (numbers < sum) data.EnsureDamageTextPoolCapacity(Math.Min(sum, numbers + CapacityIncreaseDelta));
        else if (isDone) isEnsuringPoolCapacity = false;
    }

    /// <summary>
    /// Runs only while it is looped over, so an unknown id is logged on each pass and skipped.
    /// </summary>
    private static IEnumerable<MowWaveTableData> WavesOf(MowWaveGroupTableData group)
    {
        foreach (var id in group.WaveList)
            if (TableDataSystem.GetSingleMowWaveTableData(id) is { } wave) yield return wave;
            else Debug.LogError($"割草房间波次表MowWaveTableData 中找不到id {id}");
    }
}
