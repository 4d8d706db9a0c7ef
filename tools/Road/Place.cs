/*
 * Names a point on the road and turns it into text and back. Parse must go on reading what
 * ToString writes, because that text is also the key in the notes and the name of the folder in
 * which a walk is kept.
 */
using GameFramework;

namespace Zelk.Road;

/// <summary>A sub-stage of a difficulty, written as "3-1" or "Hard 3-1".</summary>
internal readonly record struct Place(DifficultyLevel Difficulty, int Stage, int SubStage) : IComparable<Place>
{
    public const int Stages = 7;
    public const int SubStages = 5;

    /// <summary>Where the road ends.</summary>
    public static Place Last { get; } = new(DifficultyLevel.Abyss, Stages, SubStages);

    /// <summary>The furthest one that is open.</summary>
    public static Place FurthestIn(DifficultyLevel difficulty) =>
        MainStageModel.GetUnlockedSubStageGameData(difficulty) is { } open ? new(difficulty, open.StageID, open.SubStageID) : default;

    /// <exception cref="FormatException">It isn't written like one.</exception>
    public static Place Parse(string text)
    {
        // "Hard 3-1" gives Hard, 3 and 1. The numbers are taken from the end, so that "3-1" works
        // without a difficulty and means Normal.
        var words = text.Split(' ', '-');
        var difficulty = DifficultyLevel.Normal;
        return words.Length is 2 or 3 && int.TryParse(words[^2], out var stage) && int.TryParse(words[^1], out var subStage)
            && (words.Length == 2 || Enum.TryParse(words[0], out difficulty))
            ? new(difficulty, stage, subStage)
            : throw new FormatException($"{text} is no place such as 3-1 or \"Hard 3-1\"");
    }

    /// <summary>
    /// Difficulty weighs most, then stage: 2-5 comes before 3-1, and both before any place of a
    /// higher difficulty.
    /// </summary>
    public int CompareTo(Place other) => (Difficulty, Stage, SubStage).CompareTo((other.Difficulty, other.Stage, other.SubStage));

    public override string ToString() => $"{(Difficulty == DifficultyLevel.Normal ? "" : Difficulty + " ")}{Stage}-{SubStage}";
}
