using GameFramework;

namespace Zelk.Road;

/// <summary>By which day each difficulty is to be won, written as "7,30,90".</summary>
internal sealed class Plan
{
    // The first land is quick.
    private const int FirstDay = 8;

    private readonly int[] days;

    /// <exception cref="FormatException">It isn't written like one.</exception>
    public Plan(string text)
    {
        days = [.. text.Split(',').Select(int.Parse)];
        if (days is not [> 1, ..]) throw new FormatException($"{text} is no plan such as 7,30,90");
    }

    /// <summary>Whether a place may be fought for on a day already.</summary>
    public bool Allows(Place place, int day)
    {
        var difficulty = place.Difficulty - DifficultyLevel.Normal;
        if (difficulty >= days.Length) return true;
        var (from, to) = (difficulty == 0 ? 1 : days[difficulty - 1], days[difficulty]);
        var step = (place.Stage - 1) * Place.SubStages + place.SubStage;
        if (difficulty == 0 && step <= FirstDay) return true;
        var first = difficulty == 0 ? FirstDay : 0;
        return day >= from + Math.Ceiling((double)(to - from) * (step - first) / (Place.Stages * Place.SubStages - first));
    }
}
