/*
 * Maps the number of a monster effect to a function that creates it, so that each call gives a new
 * object with state of its own.
 */
namespace GameFramework;

/// <summary>What monsters and bosses do besides their attacks.</summary>
internal sealed class MonsterSkills : ISkillFamily
{
    /// <summary>
    /// Each read builds the dictionary anew. Several numbers may share a class, as 4023 and 4027
    /// do, and then differ only in what their rows supply. The entries are set by index, so a
    /// number entered twice would not fail: the later entry would silently replace the earlier one.
    /// </summary>
    public IEnumerable<KeyValuePair<int, Func<SkillAloneBase>>> Effects => new Dictionary<int, Func<SkillAloneBase>>
    {
        [4001] = static () => new SkillAlone4001(),
        [4003] = static () => new SkillAlone4003(),
        [4004] = static () => new SkillAloneWeapon(),
        [4005] = static () => new SkillAlone4005(),
        [4006] = static () => new SkillAlone4006(),
        [4007] = static () => new SkillAloneCall(2),
        [4008] = static () => new SkillAlone4008(),
        [4009] = static () => new SkillAlone4009(),
        [4010] = static () => new SkillAlone4010(),
        [4011] = static () => new SkillAloneCall(4),
        [4014] = static () => new SkillAlone4014(),
        [4015] = static () => new SkillAloneWeapon(),
        [4016] = static () => new SkillAlone4016(),
        [4017] = static () => new SkillAlone4017(),
        [4018] = static () => new SkillAloneWeapon(),
        [4019] = static () => new SkillAlone4019(),
        [4020] = static () => new SkillAlone4020(),
        [4021] = static () => new SkillAlone4021(),
        [4022] = static () => new SkillAloneSprint(),
        [4023] = static () => new SkillAlone4023(),
        [4024] = static () => new SkillAlone4024(),
        [4025] = static () => new SkillAloneLanding(),
        [4026] = static () => new SkillAloneLanding(),
        [4027] = static () => new SkillAlone4023(),
    };
}
