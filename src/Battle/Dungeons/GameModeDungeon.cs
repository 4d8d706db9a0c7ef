/*
 * Supplies a dungeon's room, scene and attributes from its table rows.
 * DungeonBattleModel.DungeonId must be set before this is constructed, as an unknown row throws.
 */
namespace GameFramework;

/// <summary>The one room of a dungeon, whose monsters grow from wave to wave.</summary>
public sealed class GameModeDungeon : GameModeBase
{
    private readonly DailyDungeonTableData dungeon = TableDataSystem.GetSingleDailyDungeonTableData(DungeonBattleModel.DungeonId)
        ?? throw new InvalidOperationException($"There is no dungeon {DungeonBattleModel.DungeonId}");

    private readonly DailyWaveTableData[] waves;

    /// <summary>
    /// Rows keep the table's order, which GetMonsterAttributes takes as the order of the waves.
    /// </summary>
    public GameModeDungeon() => waves = [.. TableDataSystem.GetAllDailyWaveTableData().Where(wave => wave.WaveID == dungeon.DailyWaveID)];

    /// <returns>None beyond the waves that have a row.</returns>
    public override IDIntValue[]? GetMonsterAttributes()
    {
        // Waves count from 1, and no room or index 0 means the first: of 5 rows, wave 5 reads
        // waves[4] and wave 6 gets null.
        var wave = Math.Max(BattleManager.RoomGenerate.CurrentRoom?.WaveIndex ?? 1, 1);
        return wave <= waves.Length ? waves[wave - 1].MonsterAtt : null;
    }

    public override IDIntValue[]? GetMapAttributes(int chapterIndex) => waves[0].MapAttributes;

    public override string[] GetRoomAssetNames(int chapterIndex) => waves[0].RoomAssetNames;

    public override int GetChapterCount() => 1;

    public override string GetSceneName(RoomSize size, string sizeStr) => $"Map{GetStageId():D2}_{sizeStr}";

    public override int GetStageId() => dungeon.StageID;
}
