/*
 * Supplies the skills that need no class of their own, as pairs of an effect number and a factory.
 * One group shares a class without further settings; the other wraps an entry of the changes table
 * in a SkillAloneChange. An entry gets the unit, a sign, and the argument texts of the skill and
 * of the effect, and uses the sign to tell giving from taking back.
 */
namespace GameFramework;

/// <summary>Effects that only switch something on or add to a value.</summary>
internal sealed class ChangeSkills : ISkillFamily
{
    public IEnumerable<KeyValuePair<int, Func<SkillAloneBase>>> Effects
    {
        get
        {
            foreach (var id in (int[])[1017, 1018, 1019, 1049, 1068, 3004, 3005])
                yield return new(id, static () => new SkillAloneAttributes());
            // Each turn of the loop has its own variable, so every factory keeps the change of its
            // own entry.
            foreach (var (id, change) in changes)
                yield return new(id, () => new SkillAloneChange(change));
        }
    }

    /// <summary>
    /// An entry must undo with a negative sign what it did with a positive one, and most do so by
    /// multiplying: for 1021 a single argument of 0.8 gives 1 and 0.8, later -1 and -0.8. 1031
    /// passes 1 and 0 to take back instead of negated values. Where an argument is read with a Try
    /// method, an unreadable one counts as 0 and so adds nothing.
    /// </summary>
    private static readonly Dictionary<int, Action<EntityBase, int, string[], string[]>> changes = new()
    {
        [1007] = static (unit, sign, _, _) => unit.SetIgnoreMapObject(sign > 0),
        [1008] = static (unit, sign, _, _) => unit.SetIgnoreWater(sign > 0),
        [1085] = static (unit, sign, _, _) => unit.SetIgnoreUnit(sign > 0),
        [1009] = static (unit, sign, _, _) => unit.entityData.Modify_BulletThroughCount(sign),
        [1040] = static (unit, sign, _, _) => unit.entityData.Modify_BulletLineCount(sign),
        [1041] = static (unit, sign, _, _) => unit.entityData.Modify_BulletSputterCount(sign),
        [1054] = static (unit, sign, _, _) => unit.entityData.Modify_TurnTableCount(sign),
        [1058] = static (unit, sign, _, _) => unit.entityData.Modify_BulletScale(sign),
        [1061] = static (unit, sign, _, _) => unit.entityData.Modify_OnlyDemon(sign),
        [1062] = static (unit, sign, _, _) => unit.entityData.Modify_BabyResistBullet(sign),
        [1063] = static (unit, sign, _, _) => unit.entityData.Modify_FrontShield(sign),
        [2001] = static (unit, sign, _, _) => unit.entityData.Modify_MissHP(sign > 0),

        [1006] = static (unit, sign, _, effect) => unit.entityData.Modify_HP2Attack(sign * (effect.TryFloat(0, out var ratio) ? ratio : 0)),
        [1010] = static (unit, sign, _, effect) => unit.entityData.ApplyAttributes(AttributeName.KillVampirePercent, sign * (effect.TryInt(0, out var share) ? share : 0), sign < 0),
        [1011] = static (unit, sign, _, effect) => unit.entityData.ApplyAttributes(AttributeName.HitVampirePercent, sign * (effect.TryLong(0, out var share) ? share : 0), sign < 0),
        [1021] = static (unit, sign, skill, _) => unit.entityData.Modify_ThroughEnemy(sign, sign * (skill.Length == 1 ? skill.Float(0) : 1)),
        [1031] = static (unit, sign, skill, _) => unit.entityData.Modify_BulletSpeedRatio(sign > 0 ? skill.Float(0) : 1, sign > 0 ? skill.Float(1) : 0),
        [1059] = static (unit, sign, _, effect) => unit.entityData.Modify_BulletSpeedHitted(sign, sign * effect.Float(0), sign * effect.Float(1)),

        [9001] = static (unit, sign, _, _) => AddElement(unit, Element.Fire, sign),
        [9002] = static (unit, sign, _, _) => AddElement(unit, Element.Thunder, sign),
        [9003] = static (unit, sign, _, _) => AddElement(unit, Element.Ice, sign),
        [9004] = static (unit, sign, _, _) => AddElement(unit, Element.Poison, sign),

        // What companions learn they keep.
        [1001] = static (unit, sign, skill, _) =>
        {
            // Acts on giving only, and only for a readable number above 0; a missing argument is
            // passed over silently.
            if (sign > 0 && skill.TryInt(0, out var learnt) && learnt > 0) unit.entityData.AddBabyLearnSkillId(learnt);
        },
        [1030] = static (unit, sign, skill, _) =>
        {
            // Takes any number of attribute texts. The same texts must come with both signs, since
            // each is removed by the text that added it.
            foreach (var attribute in skill)
                if (sign > 0) unit.entityData.AddBabyAttribute(attribute);
                else unit.entityData.RemoveBabyAttribute(attribute);
        },
        [1060] = static (unit, sign, _, _) =>
        {
            // Cloning happens once on giving; the copies are not removed when the sign is
            // negative.
            if (sign > 0) unit.BabiesClone();
        },
    };

    private static void AddElement(EntityBase unit, Element element, int sign)
    {
        // Any sign that is not above 0 removes the element.
        if (sign > 0) unit.entityData.AddAttackBuffElement(element);
        else unit.entityData.RemoveAttackBuffElement(element);
    }
}
