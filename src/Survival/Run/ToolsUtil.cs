using Zelk.Templates;

namespace GameFramework;

/// <summary>Directions, table queries and mass kills of the survival mode.</summary>
public static class ToolsUtil
{
    private static readonly List<MowEnemy> Struck = [];

    /// <param name="angle">Degrees: 0 is up, then clockwise.</param>
    public static Vector2 GetDirection(float angle) => new(MathExtend.Sin(angle), MathExtend.Cos(angle));

    /// <summary>The inverse of <see cref="GetDirection"/>, from 0 to 360.</summary>
    public static float GetAngle(Vector2 direction) => (90 + MathF.Atan2(direction.Y, direction.X) * -57.29578f + 360) % 360;

    /// <param name="angle">Degrees: 0 is right, then counter-clockwise.</param>
    public static Vector2 AngleToDirection(float angle) => new(MathF.Cos(angle * 0.017453292f), MathF.Sin(angle * 0.017453292f));

    /// <summary>The inverse of <see cref="AngleToDirection"/>, from -180 to 180.</summary>
    public static float DirectionToAngle(Vector2 direction) => MathF.Atan2(direction.Y, direction.X) * 57.29578f;

    /// <summary>Of length 1; zero for two places that are one.</summary>
    public static Vector2 Unit(Vector2 way) => way.Length() is > 0.00001f and var length ? way / length : Vector2.Zero;

    public static Vector2 Flat(this Vector3 place) => new(place.X, place.Y);

    /// <returns>Null for a level that the skill doesn't have.</returns>
    public static MowSkillTableData? GetMowSkillFromGroupAndLevel(int groupId, int level)
    {
        foreach (var row in TableDataSystem.GetAllMowSkillTableData())
            if (row.GroupId == groupId && row.Level == level)
                return row;
        return null;
    }

    public static List<MowSkillTableData> GetWeaponSkillByWeaponType(int type, int flag) =>
        [.. TableDataSystem.GetAllMowSkillTableData().Where(row => row.WeaponType == type && row.WeaponFlag == flag)];

    /// <summary>Whether a run can begin with the weapon: those without a skill of their own are still being forged.</summary>
    public static bool IsWeaponReady(Weapons weapon) => GetWeaponSkillByWeaponType((int)weapon, 1).Count > 0;

    /// <summary>What may be offered at random in a run with the weapon.</summary>
    public static List<MowSkillSetTableData> GetRandomSkillPoolList(int SkillWeapon) =>
        [.. TableDataSystem.GetAllMowSkillSetTableData().Where(row => row.WeaponGroup == SkillWeapon && row.Random == 1)];

    public static List<MowWaveGroupTableData> GetMowWaveGroupFromChapterId(int chapterId) =>
        [.. TableDataSystem.GetAllMowWaveGroupTableData().Where(row => row.ChapterId == chapterId)];

    public static List<MowMonsterTableData> GetAllMowMonsterTableData() =>
        [.. TableDataSystem.GetAllMowMonsterTableData().Where(static row => row.Type == (int)MowEnemyType.Soldier)];

    public static SceneObject DeleteAllChildren(SceneObject selfObj)
    {
        selfObj.Transform.DestroyChildren();
        return selfObj;
    }

    public static void CreateMowBombEffect(Vector3 pos)
    {
        if (AssetSystem.Load<SceneObject>("MowBombEffect") is not { } template) return;
        var flash = template.Clone(GameNode.MowRunRoot);
        flash.Transform.Position = pos;
        flash.GetComponent<MowBombEffect>()?.OnInit();
    }

    /// <summary>Kills the soldiers around the hero, the nearest first.</summary>
    public static void OnKillMonsterInZoneByDistance(float distance)
    {
        if (MowPlayer.Default is not { } hero) return;
        var center = hero.Transform.Position.Flat();
        Struck.Clear();
        foreach (var enemy in All<MowEnemy>.Running)
            if (enemy.MowEnemyType == MowEnemyType.Soldier && Vector2.Distance(enemy.Transform.Position.Flat(), center) <= distance)
                Struck.Add(enemy);
        Struck.Sort((a, b) => Vector2.DistanceSquared(a.Transform.Position.Flat(), center).CompareTo(Vector2.DistanceSquared(b.Transform.Position.Flat(), center)));
        Strike(static enemy => enemy.OnBombDamaged());
    }

    /// <summary>Clears the field for a boss.</summary>
    public static void OnKillAllMonster()
    {
        Struck.Clear();
        Struck.AddRange(All<MowEnemy>.Running);
        Strike(static enemy => enemy.OnBossComingDamaged());
    }

    /// <returns>That many different elements in random order, or null when there are not enough.</returns>
    public static List<T>? GetRandomList<T>(List<T> nums, int count)
    {
        if (nums.Count < count) return null;
        var left = new List<T>(nums);
        var drawn = new List<T>();
        while (drawn.Count < count)
        {
            var index = Chance.Range(0, left.Count);
            drawn.Add(left[index]);
            left.RemoveAt(index);
        }
        return drawn;
    }

    private static void Strike(Action<MowEnemy> strike)
    {
        foreach (var enemy in Struck)
            if (enemy.IsRunning)
                strike(enemy);
        Struck.Clear();
    }
}
