/*
 * Lets the room code work without knowing the mode that is played. Chapter indexes count from 0,
 * and null attributes mean that nothing is changed.
 */
namespace GameFramework;

/// <summary>Where a mode's rooms and their attributes come from.</summary>
public abstract class GameModeBase
{
    public virtual DifficultyLevel Difficulty => DifficultyLevel.Normal;

    public abstract IDIntValue[]? GetMonsterAttributes();

    public abstract IDIntValue[]? GetMapAttributes(int chapterIndex);

    public abstract string[] GetRoomAssetNames(int chapterIndex);

    public abstract int GetChapterCount();

    public abstract string GetSceneName(RoomSize size, string sizeStr);

    public abstract int GetStageId();
}
