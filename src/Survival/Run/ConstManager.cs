namespace GameFramework;

/// <summary>The fixed numbers of the survival mode.</summary>
public static class ConstManager
{
    public const string MowSelectWeaponKey = "MowSelectWeaponKey";
    public const string MowChapterIdSelect = "MowChapterIdSelect";
    public const string EnemyTag = "MowEnemy";
    public const string PlayerTag = "Player";

    /// <summary>The highest of 0 to 99 at which a soldier still leaves an orb.</summary>
    public const int MonsterSoldierDropExpRate = 60;

    public const float BigExpSize = 1.5f;
    public const float CollisionIntervalTime = 0.1f;
    public const float ChestRefreshIntervalTime = 30;
    public const float ItemSpawnerDistance = 9;
    public const int SuperWeaponMaxLevel = 6;
    public const int SuperWeaponReadyLevel = 5;
    public const int PassiveMaxLevel = 5;
    public const int MainSkillMaxCount = 6;
    public const int PassiveSkillMaxCount = 6;
    public const float MowAttributeCalculateRate = 10000;
    public const float MowMagnetRadius = 1;
    public const float MowInvincibleTime = 2;

    /// <summary>From how much experience on an orb has its next look.</summary>
    public static readonly int[] IntervalExp = [1, 3, 5, 7, 10, 20];
}
