/*
 * Shows one general rune on top of what TalentSkillItem paints, with its level and a red dot when
 * the next level can be paid.
 */
namespace GameFramework;

/// <summary>A general rune to choose.</summary>
public sealed class GeneralSkillItem : TalentSkillItem
{
    private const int FirstName = 1110301;

    private SceneObject redDot = null!;

    public GeneralRuneGameData? GameData { get; private set; }

    public void SetSkillItemInfo(int index, GeneralRuneGameData data)
    {
        GameData = data;
        Show(index, FirstName, isActive: true, data.IsMaxLevel ? "Max" : $"{Math.Min(data.Level, data.MaxLevel)}/{data.MaxLevel}");
        redDot.SetActive(CanRise(data));
    }

    /// <summary>
    /// False when there is no next row; otherwise both the item and the gold must suffice.
    /// </summary>
    internal static bool CanRise(GeneralRuneGameData data) => !data.IsMaxLevel && data.GetNextLevelData() is { } next
        && GameDataUtil.CheckPropsIsEnough(next.PropID.id, next.PropID.count) && UserInfoModel.Gold >= next.CostCoin;
}
