namespace GameFramework;

/// <summary>How far the player is on the way to the next level, as the bars show it.</summary>
internal static class LevelProgress
{
    /// <summary>0 to 1; always full at the highest level.</summary>
    public static float Current => TableDataSystem.IsFullLevel(UserInfoModel.Level) ? 1 : Math.Min(UserInfoModel.LevelUpProgress, 1);
}
