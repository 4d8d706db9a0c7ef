/*
 * Runs a wave room by two timers that take turns. WaveRoomCreateNextWave switches to the next
 * layer, shows where its units will stand and starts the delay. DelayCreateWave then fills the
 * room and, unless this was the last wave, starts the timer for the next announcement. UnloadRoom
 * stops both through RemoveWaveTimers.
 */
namespace GameFramework;

/// <summary>Rooms that are fought in waves: each is announced a second before it comes.</summary>
public static partial class MapCreator
{
    private const float AnnouncedSeconds = 1;

    private static DelayAction? createWaveDelayTimer;
    private static DelayAction? createWaveTimer;

    /// <summary>A wave is announced.</summary>
    public static event Action<Room>? Event_CreateWave;

    /// <summary>Announces the next wave. One that was announced comes first.</summary>
    public static void WaveRoomCreateNextWave()
    {
        // An announcement that is still pending blocks another. A call made while only
        // createWaveTimer runs brings the next wave early, and that timer is removed below so the
        // wave isn't announced twice.
        if (Room is not { } room || createWaveDelayTimer != null || room.WaveIndex >= room.Data.LayerCount) return;
        RemoveWaveTimers();
        DropItemMgr.DrawInGold();
        // Must come before GetCreatePositionList, which reads the tileIDArray set here.
        SetLayer(room.WaveIndex);
        room.NextWave();
        Debug.Log($"创建波次关卡{room.WaveIndex}/{room.Data.WaveCount}");
        room.IsCurrentWaveCreated = false;
        Event_CreateWave.Raise(room);
        foreach (var cell in GetCreatePositionList())
            VFXSystem.PlayCreateUnitEffect(GetWorldPosition(cell));
        createWaveDelayTimer = Timer.AddDelayFunc(AnnouncedSeconds, DelayCreateWave, false);
    }

    /// <returns>Where units of the current layer will stand.</returns>
    public static List<Point> GetCreatePositionList()
    {
        var cells = new List<Point>();
        for (var y = 0; y < tileIDArray.GetLength(0); y++)
            for (var x = 0; x < tileIDArray.GetLength(1); x++)
                if (IsUnit(tileIDArray[y, x]))
                    cells.Add(new(x, y));
        return cells;
    }

    private static void DelayCreateWave()
    {
        // Null again from here on, or the next announcement would be refused.
        createWaveDelayTimer = null;
        if (Room is not { } room) return;
        LoadAllEntity();
        room.IsCurrentWaveCreated = true;
        if (room.IsLastWave) return;
        // With a WaveTime of 10, units come at second 1 and the next announcement 9 seconds later,
        // at second 10.
        createWaveTimer = Timer.AddDelayFunc(room.Data.WaveTime - AnnouncedSeconds, static () =>
        {
            createWaveTimer = null;
            WaveRoomCreateNextWave();
        }, false);
    }

    private static void RemoveWaveTimers()
    {
        Timer.Remove(createWaveDelayTimer);
        Timer.Remove(createWaveTimer);
        (createWaveDelayTimer, createWaveTimer) = (null, null);
    }
}
