using GameFramework;

namespace Zelk.Road;

/// <summary>A sub-stage of a difficulty, written as "3-1" or "Hard 3-1".</summary>
internal readonly record struct Place(DifficultyLevel Difficulty, int Stage, int SubStage) : IComparable<Place>
{
    /// <summary>The furthest one that is open.</summary>
    public static Place FurthestIn(DifficultyLevel difficulty) =>
        MainStageModel.GetUnlockedSubStageGameData(difficulty) is { } open ? new(difficulty, open.StageID, open.SubStageID) : default;

    public static Place Parse(string text)
    {
        var words = text.Split(' ', '-');
        return new(words.Length > 2 ? Enum.Parse<DifficultyLevel>(words[0]) : DifficultyLevel.Normal, int.Parse(words[^2]), int.Parse(words[^1]));
    }

    public int CompareTo(Place other) => (Difficulty, Stage, SubStage).CompareTo((other.Difficulty, other.Stage, other.SubStage));

    public override string ToString() => $"{(Difficulty == DifficultyLevel.Normal ? "" : Difficulty + " ")}{Stage}-{SubStage}";
}
