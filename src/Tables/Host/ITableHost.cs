namespace Zelk.Tables;

/// <summary>What the tables need of the program around them. Whoever has no player, such as a tool, implements nothing.</summary>
public interface ITableHost
{
    /// <summary>The player's current sub-stage.</summary>
    int CurrentSubStageID => 0;

    /// <summary>The current season of the season pass, from 1.</summary>
    int CurrentSeasonPassOrder => 1;

    /// <summary>What the player's month card adds to the most action points.</summary>
    int MonthCardActionPoints => 0;

    void LogError(string message) => Console.Error.WriteLine(message);

    /// <returns>The text in the player's language.</returns>
    string GetText(int textID) => textID.ToString();

    /// <returns>None when there is no such curve, which the host logs.</returns>
    ICurve? LoadCurve(string assetName) => null;

    /// <returns>A number from <paramref name="min"/> up to, but not including, <paramref name="end"/>.</returns>
    int Random(int min, int end) => System.Random.Shared.Next(min, end);

    /// <returns>A number from <paramref name="min"/> to <paramref name="max"/>, both included.</returns>
    float Random(float min, float max) => min + (max - min) * System.Random.Shared.NextSingle();
}
