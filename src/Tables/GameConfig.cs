/*
 * Serves tuning numbers from the constants table to callers that know only a method name. A getter
 * names its row by a Constant, Row fetches it and the getter picks the column and converts the
 * unit where needed. Nothing is cached here, so each call looks its row up again. Lists indexed by
 * a count go through Nearest, which keeps the index inside the list. The host adds what depends on
 * the player: the month card's action points and the current sub-stage.
 */
using GameFramework;

namespace Zelk.Tables;

/// <summary>The tuning constants by name. The game adds those that need a fighting unit or a map.</summary>
public sealed class GameConfig
{
    /// <summary>Seconds before a boss appears.</summary>
    public const float CreateBossDelayTime = 1.0f;

    /// <summary>Seconds before a wave appears.</summary>
    public const float CreateWaveDelayTime = 1.0f;

    /// <summary>
    /// The table holds renaming pauses in minutes. They are widened to long before this
    /// multiplication, since an int product would overflow from 35792 minutes on.
    /// </summary>
    private const int MillisecondsPerMinute = 60000;

    /// <summary>
    /// One blank row shared by all failed lookups, so nothing may write to it.
    /// </summary>
    private static readonly ConstValueTableData Missing = new();

    /// <summary>
    /// The table's limit plus the month card's share, which is 0 under a host that doesn't override
    /// it.
    /// </summary>
    public static int MaxActionPoint => Row(Constant.MostEnergy).IntValue + TableDataSystem.Host.MonthCardActionPoints;
    public static int GetDiamondAPValue() => Row(Constant.EnergyForDiamonds).IntValue;
    public static int GetBuyAPCostDiamondCount() => Row(Constant.EnergyPrice).IntValue;
    public static int GetMaxBuyAPCount() => Row(Constant.EnergyPurchasesOfDay).IntValue;
    public static int GetMaxADAPCount() => Row(Constant.EnergyVideosOfDay).IntValue;
    public static int GetADAPValue() => Row(Constant.EnergyForVideo).IntValue;
    public static int GetEnterStageActionPointCost() => Row(Constant.EnergyOfBattle).IntValue;
    public static int GetMaxReceiveAPValue() => Row(Constant.FriendEnergyOfDay).IntValue;
    public static int GetSendAPValue() => Row(Constant.EnergyOfGift).IntValue;

    /// <returns>Milliseconds before the next renaming.</returns>
    public static long GetRenameCooldownTime(int renameCount) => (long)Nearest(Row(Constant.RenamingPauses).IntArray, renameCount) * MillisecondsPerMinute;

    public static int GetPlayerNameMaxBytes() => Row(Constant.BytesOfName).IntValue;
    public static int GetPlayerNameMaxSingleByteChar() => Row(Constant.LettersOfName).IntValue;
    public static int GetMaxFriendCount() => Row(Constant.MostFriends).IntValue;
    public static int GetChatMessageLengthLimit() => Row(Constant.LettersOfChat).IntValue;
    public static int GetGiftBoxMaxReceiveCount() => Row(Constant.SharedGiftsOfDay).IntValue;

    /// <returns>Seconds between two messages.</returns>
    public static float GetChatSendMessageCooldown() => Row(Constant.ChatPause).IntValue;

    /// <returns>The first entry is the item that an upgrade costs.</returns>
    public static IDIntValue[] GetTalentUpgradeCostItem() => Row(Constant.WeaponRunePrice).IDValueArray ?? [];

    public static float GetBulletEjectAttackDecay() => Row(Constant.RicochetStrength).FloatValue;
    public static float GetBulletReboundAttackDecay() => Row(Constant.WallBounceStrength).FloatValue;
    public static float GetBulletReboundSpeedDecay() => Row(Constant.WallBounceSpeed).IntValue;
    public static int GetGenerateDemonMinProb() => Row(Constant.LeastDemonChance).IntValue;
    public static int GetGenerateDemonPerHitLostProb() => Row(Constant.DemonChanceLostByHit).IntValue;

    /// <returns>The damage of a trap to a hero with this maximum health.</returns>
    public static int GetTrapDamange(long maxHP) => (int)(Row(Constant.TrapDamage).IntValue / AttributeData.PERCENT_BASE * maxHP);

    /// <returns>The part of the maximum health that a pickup restores, in 1/10000.</returns>
    public static int GetHPRecoverPercentValue() => (int)(Row(Constant.HeartHealth).FloatValue * AttributeData.PERCENT_BASE);

    /// <summary>
    /// Passed on as the table holds it, whereas GetHPRecoverPercentValue scales its row by 10000.
    /// </summary>
    public static int GetHPRecoverMinValue() => Row(Constant.LeastHeartHealth).IntValue;

    /// <returns>The factor on dropped gold, which grows with the player's progress.</returns>
    public static int GetStageDropGoldAddonCoeff() => GetStageDropGoldAddonCoeff(TableDataSystem.Host.CurrentSubStageID);

    /// <summary>
    /// The cast drops the fraction, so the factor rises in whole steps: with 50 in the table,
    /// sub-stages 0 to 49 give 1, 50 gives 2 and 120 gives 3.
    /// </summary>
    public static int GetStageDropGoldAddonCoeff(int subStage) => (int)((float)subStage / Row(Constant.SubStagesOfMoreGold).IntValue + 1);

    public static int GetMonsterFallbackActionViewRange() => Row(Constant.RestingSight).IntValue;
    public static float GetRotateElementSpeed() => Row(Constant.OrbTurn).IntValue;
    public static float GetRotateSwordSpeed() => Row(Constant.BladeTurn).IntValue;
    public static float GetRotateShieldSpeed() => Row(Constant.StoneTurn).IntValue;
    public static int GetADGetAllSkillOnBattleMaxCount() => Row(Constant.AllSkillsForVideo).IntValue;
    /// <summary>
    /// Steps from the bow's constant by the weapon's distance from Arch: Sword reads one further,
    /// MagicWand four further. The five damage constants must therefore stay consecutive and in the
    /// order of WeaponType. Pass a real weapon class, as NoWeapon would step to the number before
    /// BowDamage.
    /// </summary>
    public static float GetWeaponDamageCorrectCoeff(WeaponType weaponType) => Row(Constant.BowDamage + (weaponType - WeaponType.Arch)).FloatValue;
    /// <summary>
    /// Relies on the same order, counted from BowSpeed.
    /// </summary>
    public static float GetWeaponSpeedCorrectCoeff(WeaponType weaponType) => Row(Constant.BowSpeed + (weaponType - WeaponType.Arch)).FloatValue;
    /// <summary>
    /// Not scaled, unlike the totem's two times, which are divided by 1000.
    /// </summary>
    public static int GetTotemRotateSpeed() => Row(Constant.TotemTurn).IntValue;
    public static int GetTotemDamage() => Row(Constant.TotemDamage).IntValue;

    /// <returns>Seconds.</returns>
    public static float GetTotemRotateTime() => Row(Constant.TotemTurnTime).IntValue / 1000f;

    /// <returns>Seconds.</returns>
    public static float GetTotemIdleTime() => Row(Constant.TotemRestTime).IntValue / 1000f;

    /// <returns>Fights to fill each successive prize box.</returns>
    public static int[] GetPrizeBoxData() => Row(Constant.FightsOfPrizeBoxes).IntArray ?? [];

    /// <returns>The price in diamonds with this many revivals left.</returns>
    public static int GetRebornCostDiamond(int leftCount) => Nearest(Row(Constant.RevivalPrices).IntArray, GetDiamondRebornMaxCount() - leftCount);

    /// <summary>
    /// The price list also sets the number of revivals, so adding a price adds a revival. With
    /// prices 30, 50 and 100 there are three: 3 left costs 30, 1 left costs 100.
    /// </summary>
    public static int GetDiamondRebornMaxCount() => Row(Constant.RevivalPrices).IntArray?.Length ?? 0;
    /// <summary>
    /// One coin however many revivals are left.
    /// </summary>
    public static int GetRebornCostCoin(int leftCount) => 1;
    public static int GetADRebornMaxCount() => Row(Constant.RevivalsForVideo).IntValue;

    /// <returns>Seconds.</returns>
    public static float GetQuickSwipeTimeThreshold() => Row(Constant.LongestQuickSwipe).FloatValue;

    /// <returns>A fraction of the canvas width.</returns>
    public static float GetQuickSwipeDistanceThreshold() => Row(Constant.ShortestQuickSwipe).FloatValue / 100f;

    public static float GetRollMoveSpeed() => Row(Constant.RollSpeed).FloatValue;
    public static float GetRollAnimationSpeedCoeff() => Row(Constant.RollAnimationSpeed).FloatValue;

    /// <summary>
    /// Never returns null, so getters can read a column at once; the arrays in a row can still be
    /// null and need their own check.
    /// </summary>
    private static ConstValueTableData Row(Constant constant) => TableDataSystem.GetConstantRow(constant) ?? Missing;

    /// <summary>
    /// Past the end the last entry goes on counting, and below 0 the first: for 0, 60, 1440 the
    /// index 5 gives 1440. An absent or empty list gives 0.
    /// </summary>
    private static int Nearest(int[]? list, int index) =>
        list is { Length: > 0 } ? list[Math.Clamp(index, 0, list.Length - 1)] : 0;
}
