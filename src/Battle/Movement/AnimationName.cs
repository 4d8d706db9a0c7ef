namespace GameFramework;

/// <summary>The states of a unit's figure, which are also the names of its clips.</summary>
public static class AnimationName
{
    public const string Born = "Born";
    public const string Idle = "Idle";
    public const string Run = "Run";
    public const string Roll = "Roll";
    public const string Hitted = "Hitted";
    public const string Dead = "Dead";
    public const string Dizzy = "Dizzy";
    public const string MoveDisable = "MoveDisable";
    public const string AttackPrev = "AttackPrev";
    public const string AttackEnd = "AttackEnd";

    /// <summary>By the skill's place among the combat skills.</summary>
    public static readonly string[] SkillPrevs = ["Skill1Prev", "Skill2Prev", "Skill3Prev"];

    public static readonly string[] SkillLoops = ["Skill1Loop", "Skill2Loop", "Skill3Loop"];

    public static readonly string[] SkillEnds = ["Skill1End", "Skill2End", "Skill3End"];

    /// <summary>What clips are looked through for.</summary>
    public static readonly string[] AllNames =
    [
        Born, Idle, Run, Roll, Hitted, Dead, Dizzy, .. SkillPrevs, .. SkillLoops, .. SkillEnds,
        .. Enum.GetNames<WeaponType>().Skip(1).SelectMany(static weapon => (string[])[weapon + AttackPrev, weapon + AttackEnd]), AttackPrev, AttackEnd,
    ];
}
