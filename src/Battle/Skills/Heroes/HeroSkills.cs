/*
 * Maps the effect numbers of hero skills to factories that build them. Effects yields the trails
 * first, which share one class, and then the rows of the table. Every call of a factory makes a
 * new object, so two units with the same skill do not share its fields. Constructor arguments set
 * here choose between variants of a class.
 */
namespace GameFramework;

/// <summary>What heroes and their companions learn.</summary>
internal sealed class HeroSkills : ISkillFamily
{
    // A trail looks and works as the row of its effect says.
    private static readonly int[] trails = [1013, 1014, 1045, 1047, 1048, 1055, 1056, 1075, 1077, 1080, 4012];

    public IEnumerable<KeyValuePair<int, Func<SkillAloneBase>>> Effects
    {
        get
        {
            // The factory does not pass the number on, so nothing in this place tells one trail
            // from another.
            foreach (var id in trails)
                yield return new(id, static () => new SkillAlone1014());
            // The two sources are not compared with each other: a number listed in both would be
            // yielded twice. A new skill therefore belongs either among the trails or in the
            // table.
            foreach (var effect in effects)
                yield return effect;
        }
    }

    /// <summary>
    /// Several numbers may lead to the same class, as 1003, 1012 and 1022 do; 1076 and 1078 also
    /// share one, but the argument makes the shot of 1078 begin at the enemy. Keys must be kept
    /// distinct by hand, because this form of initialiser lets a later row with the same number
    /// replace the earlier one without an error. The lambdas are static and capture nothing, so
    /// whatever a skill needs must come from its constructor or from its own data at install.
    /// </summary>
    private static readonly Dictionary<int, Func<SkillAloneBase>> effects = new()
    {
        [1002] = static () => new SkillAloneDodge(isFiring: false),
        [1003] = static () => new SkillAlone1003(),
        [1004] = static () => new SkillAloneDodge(isFiring: true),
        [1005] = static () => new SkillAloneShieldCountBase(),
        [1012] = static () => new SkillAlone1003(),
        [1015] = static () => new SkillAlone1015(),
        [1016] = static () => new SkillAloneRing(isSwords: false),
        [1022] = static () => new SkillAlone1003(),
        [1023] = static () => new SkillAloneBurst(hasStrength: true),
        [1027] = static () => new SkillAlone1027(),
        [1028] = static () => new SkillAlone1028(),
        [1029] = static () => new SkillAlone1029(),
        [1032] = static () => new SkillAloneBurst(hasStrength: false),
        [1033] = static () => new SkillAlonePartBase(),
        [1034] = static () => new SkillAlone1034(),
        [1035] = static () => new SkillAlone1035(),
        [1036] = static () => new SkillAloneRunningShot(3003, [0]),
        [1037] = static () => new SkillAloneRunningShot(1001, [-45, 0, 45]),
        [1038] = static () => new SkillAlone1038(),
        [1039] = static () => new SkillAlone1039(),
        [1042] = static () => new SkillAlone1042(),
        [1043] = static () => new SkillAlone1043(),
        [1044] = static () => new SkillAlone1044(),
        [1046] = static () => new SkillAlone1046(),
        [1050] = static () => new SkillAlone1050(),
        [1051] = static () => new SkillAlone1051(),
        [1052] = static () => new SkillAlone1052(),
        [1053] = static () => new SkillAlone1053(),
        [1057] = static () => new SkillAloneRetort(1022),
        [1064] = static () => new SkillAlone1064(),
        [1065] = static () => new SkillAlone1065(),
        [1066] = static () => new SkillAloneRetort(0),
        [1067] = static () => new SkillAlone1067(),
        [1069] = static () => new SkillAlone1069(),
        [1070] = static () => new SkillAlone1070(),
        [1071] = static () => new SkillAlone1071(),
        [1072] = static () => new SkillAlone1072(),
        [1073] = static () => new SkillAloneRing(isSwords: true),
        [1074] = static () => new SkillAlone1074(),
        [1076] = static () => new SkillAlone1076(isFromTarget: false),
        [1078] = static () => new SkillAlone1076(isFromTarget: true),
        [1079] = static () => new SkillAlone1079(),
        [1081] = static () => new SkillAlone1081(),
        [1082] = static () => new SkillAlone1082(),
        [1083] = static () => new SkillAlone1083(),
        [1084] = static () => new SkillAlone1084(),
        [3001] = static () => new SkillAlone3001(),
        [3002] = static () => new SkillAlone3002(),
        [3003] = static () => new SkillAlone3003(),
    };
}
