namespace GameFramework;

/// <summary>The rankings, by the rows of their table.</summary>
public static class RankType
{
    public const int MainStageNormal = 1;
    public const int MainStageHard = 2;
    public const int MainStageAbyss = 3;
    public const int Mow = 4;
    public const int UserLevel = 5;
    public const int Cup = 6;

    public static bool IsMainStage(int rankID) => rankID < Mow;
}
