/*
 * Answers what the design tables ask by forwarding to the game's models, texts, log and random
 * numbers, so that the tables depend on ITableHost alone.
 */
namespace GameFramework;

/// <summary>Gives the design tables what they need of the game.</summary>
internal sealed class GameTableHost : ITableHost
{
    public int CurrentSubStageID => MainStageModel.CurrentSubStageID;

    /// <summary>
    /// Never below 1: an order of 0 reaches the tables as 1, while 3 stays 3.
    /// </summary>
    public int CurrentSeasonPassOrder => Math.Max(SeasonPassModel.mCurSeasonPassOrder, 1);

    public int MonthCardActionPoints => MonthCardModel.GetPowerBuffAdditionValue();

    public void LogError(string message) => Debug.LogError(message);

    public string GetText(int textID) => TextSystem.GetText(textID);

    public ICurve? LoadCurve(string assetName) => TableCurve.Load(assetName);

    public int Random(int min, int end) => GameLogic.Random(min, end);

    public float Random(float min, float max) => GameLogic.Random(min, max);
}
