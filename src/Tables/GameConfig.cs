using GameFramework;

namespace Zelk.Tables;

/// <summary>The tuning constants by name. The game adds those that need a fighting unit or a map.</summary>
public sealed class GameConfig
{
    /// <summary>Seconds before a boss appears.</summary>
    public const float CreateBossDelayTime = 1.0f;

    /// <summary>Seconds before a wave appears.</summary>
    public const float CreateWaveDelayTime = 1.0f;

    private const int MillisecondsPerMinute = 60000;
    private const int WeaponDamageRows = 114;
    private const int WeaponSpeedRows = 122;

    private static readonly ConstValueTableData Missing = new();

    public static int MaxActionPoint => Row(3).IntValue + TableDataSystem.Host.MonthCardActionPoints;
    public static int GetDiamondAPValue() => Row(4).IntValue;
    public static int GetBuyAPCostDiamondCount() => Row(5).IntValue;
    public static int GetMaxBuyAPCount() => Row(6).IntValue;
    public static int GetMaxADAPCount() => Row(7).IntValue;
    public static int GetADAPValue() => Row(8).IntValue;
    public static int GetEnterStageActionPointCost() => Row(22).IntValue;
    public static int GetMaxReceiveAPValue() => Row(108).IntValue;
    public static int GetSendAPValue() => Row(109).IntValue;

    /// <returns>Milliseconds before the next renaming.</returns>
    public static long GetRenameCooldownTime(int renameCount) => (long)Nearest(Row(9).IntArray, renameCount) * MillisecondsPerMinute;

    public static int GetPlayerNameMaxBytes() => Row(95).IntValue;
    public static int GetPlayerNameMaxSingleByteChar() => Row(96).IntValue;
    public static int GetMaxFriendCount() => Row(106).IntValue;
    public static int GetChatMessageLengthLimit() => Row(114).IntValue;
    public static int GetGiftBoxMaxReceiveCount() => Row(120).IntValue;

    /// <returns>Seconds between two messages.</returns>
    public static float GetChatSendMessageCooldown() => Row(122).IntValue;

    /// <returns>The first entry is the item that an upgrade costs.</returns>
    public static IDIntValue[] GetTalentUpgradeCostItem() => Row(23).IDValueArray ?? [];

    public static float GetBulletEjectAttackDecay() => Row(28).FloatValue;
    public static float GetBulletReboundAttackDecay() => Row(29).FloatValue;
    public static float GetBulletReboundSpeedDecay() => Row(30).IntValue;
    public static int GetGenerateDemonMinProb() => Row(31).IntValue;
    public static int GetGenerateDemonPerHitLostProb() => Row(32).IntValue;

    /// <returns>The damage of a trap to a hero with this maximum health.</returns>
    public static int GetTrapDamange(long maxHP) => (int)(Row(68).IntValue / AttributeData.PERCENT_BASE * maxHP);

    /// <returns>The part of the maximum health that a pickup restores, in 1/10000.</returns>
    public static int GetHPRecoverPercentValue() => (int)(Row(83).FloatValue * AttributeData.PERCENT_BASE);

    public static int GetHPRecoverMinValue() => Row(84).IntValue;

    /// <returns>The factor on dropped gold, which grows with the player's progress.</returns>
    public static int GetStageDropGoldAddonCoeff() => (int)((float)TableDataSystem.Host.CurrentSubStageID / Row(85).IntValue + 1);

    public static int GetMonsterFallbackActionViewRange() => Row(89).IntValue;
    public static float GetRotateElementSpeed() => Row(97).IntValue;
    public static float GetRotateSwordSpeed() => Row(98).IntValue;
    public static float GetRotateShieldSpeed() => Row(99).IntValue;
    public static int GetADGetAllSkillOnBattleMaxCount() => Row(105).IntValue;
    public static float GetWeaponDamageCorrectCoeff(WeaponType weaponType) => Row(WeaponDamageRows + (int)weaponType).FloatValue;
    public static float GetWeaponSpeedCorrectCoeff(WeaponType weaponType) => Row(WeaponSpeedRows + (int)weaponType).FloatValue;
    public static int GetTotemRotateSpeed() => Row(129).IntValue;
    public static int GetTotemDamage() => Row(130).IntValue;

    /// <returns>Seconds.</returns>
    public static float GetTotemRotateTime() => Row(131).IntValue / 1000f;

    /// <returns>Seconds.</returns>
    public static float GetTotemIdleTime() => Row(132).IntValue / 1000f;

    /// <returns>Fights to fill each successive prize box.</returns>
    public static int[] GetPrizeBoxData() => Row(102).IntArray ?? [];

    /// <returns>The price in diamonds with this many revivals left.</returns>
    public static int GetRebornCostDiamond(int leftCount) => Nearest(Row(38).IntArray, GetDiamondRebornMaxCount() - leftCount);

    public static int GetDiamondRebornMaxCount() => Row(38).IntArray?.Length ?? 0;
    public static int GetRebornCostCoin(int leftCount) => 1;
    public static int GetADRebornMaxCount() => Row(76).IntValue;

    /// <returns>Seconds.</returns>
    public static float GetQuickSwipeTimeThreshold() => Row(133).FloatValue;

    /// <returns>A fraction of the canvas width.</returns>
    public static float GetQuickSwipeDistanceThreshold() => Row(134).FloatValue / 100f;

    public static float GetRollMoveSpeed() => Row(135).FloatValue;
    public static float GetRollAnimationSpeedCoeff() => Row(136).FloatValue;

    private static ConstValueTableData Row(int id)
    {
        if (TableDataSystem.TryGetSingleConstValueTableData(id, out var row))
            return row;
        TableDataSystem.Host.LogError($"ConstValueTableData lacks the row {id}.");
        return Missing;
    }

    private static int Nearest(int[]? list, int index) =>
        list is { Length: > 0 } ? list[Math.Clamp(index, 0, list.Length - 1)] : 0;
}
