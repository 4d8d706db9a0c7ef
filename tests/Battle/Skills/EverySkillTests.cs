/*
 * Installs every skill of the table on a fitting owner, wakes it up, takes it back and compares
 * the owner before and after. Describe turns attributes, event listeners and visible state into
 * lines of text, and a line that is new afterwards is a trace the skill has left. All skills share
 * one hero, boss and companion, so each round has to clean up fully before the next begins. Traces
 * are gathered over the whole table and reported together.
 */
using System.Collections;
using System.Reflection;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Skills;

/// <summary>Every skill that a table names, on somebody who can have it.</summary>
public sealed class EverySkillTests : BattleTest
{
    /// <summary>
    /// Reaches the private fields behind events and attributes, on instances and on static classes
    /// alike.
    /// </summary>
    private const BindingFlags Hidden = BindingFlags.Instance | BindingFlags.Static | BindingFlags.NonPublic;

    // What companions have learnt, twins and the life of a fresh companion stay by design.
    private static readonly int[] lasting = [5089, 5077, 5043];

    [Fact]
    public void A_skill_acts_and_is_taken_back_without_a_trace()
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        // One without skills of its own. A boss never ends the hero at once, who would get up stronger.
        var boss = Monster(4001, 0, 6);
        boss.IsBoss = true;
        boss.entityData.ApplyAttributes("HPMax", 1_000_000);
        var friend = new SkillBase();
        friend.Install(Hero, TableDataSystem.GetSingleSkillTableData(5030)!);
        // Until what a hero has in a new room is over.
        Run(9);
        var traces = new List<string>();
        foreach (var row in TableDataSystem.GetAllSkillTableData())
        {
            if (lasting.Contains(row.ID)) continue;
            // Below 8000 the hero owns the skill, and from 8000 to 8299 the boss. From 8300 on the
            // effects decide: one between 4001 and 4999 gives it to the boss, otherwise it goes to
            // the first companion.
            EntityBase owner = row.ID < 8000 ? Hero : row.ID < 8300 || row.Effects.Any(static effect => effect is > 4000 and < 5000) ? boss : Hero.entityData.Babies[0];
            // Taken right before the installation, so that it holds nothing of this skill.
            var before = Describe(owner);
            var skill = new SkillBase();
            skill.Install(owner, row);
            // Fewer effects than the row names means that some could not be made; the faults in
            // the message may tell why.
            Assert.True(skill.Effects.Count == row.Effects.Length, $"{row.ID}: {string.Join(", ", Faults)}");
            Run(0.1f);
            var witness = Meet(owner, boss);
            skill.TriggerEarlyWarning();
            if (owner == boss) skill.Trigger();
            Run(0.5f);
            skill.Uninstall();
            // Only the boss has the row's debuffs taken off by hand. With any other owner a debuff
            // that stays counts as a trace.
            foreach (var debuff in owner == boss ? row.Debuffs : [])
                owner.RemoveDebuff(debuff);
            owner.ClearBuff();
            witness.ChangeHP(null, -1_000_000);
            // Comes before the second description, because units that are still alive may have
            // listeners on the static managers.
            SendAway(boss);
            // Each line holds a name and its value, so a number that went from 0 to 5 shows up as
            // a new line with the 5.
            traces.AddRange(Describe(owner).Except(before).Select(trace => $"{row.ID} leaves {trace}"));
        }
        Assert.True(traces.Count == 0, string.Join('\n', traces));
        var faults = Faults.Where(static fault => !fault.Contains("HPSlider") && !fault.Contains("MoveJoy")).Distinct().ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults.Take(10)));
    }

    // Whoever was called has skills of its own.
    private static void SendAway(EntityMonsterBase boss)
    {
        // Skips the extra second when nobody but the boss is left alive, which shortens a run over
        // the whole table.
        if (EntityManager.MonsterList.All(unit => unit == boss || unit.ShouldDie())) return;
        foreach (var called in EntityManager.MonsterList.ToArray())
            if (called != boss) called.ChangeHP(null, -1_000_000);
        Run(1);
    }

    // All that may wake a skill up, at once.
    private static EntityBase Meet(EntityBase owner, EntityMonsterBase boss)
    {
        // The first is slain by the owner, so that skills which wait for a kill are woken too; the
        // second stays alive as a target and is returned for the caller to remove.
        var (fallen, witness) = (Monster(3001, 1, 2), Monster(3001, 2, 2));
        owner.RaiseHitMissed();
        owner.RaiseHitted(boss, -1);
        owner.RaiseLight45(fallen);
        owner.RaiseEnterBossRoom();
        owner.RaiseMeetAngle();
        owner.Move(System.Numerics.Vector3.UnitX * 0.1f);
        fallen.ChangeHP(owner, -1_000_000);
        return witness;
    }

    private static List<string> Describe(EntityBase unit) =>
    [
        .. Numbers(unit.entityData.attribute, "flats"), .. Numbers(unit.entityData.attribute, "rates"),
        .. typeof(EntityData).GetProperties().Where(static property => property.PropertyType == typeof(int) || property.PropertyType == typeof(float))
            .Where(static property => property.Name is not ("Exp" or "Level" or "LevelUpProgress" or "LevelUpExp")).Select(property => $"{property.Name} {property.GetValue(unit.entityData):0.###}"),
        .. Listeners(typeof(EntityBase), unit), .. Listeners(typeof(BattleManager), null), .. Listeners(typeof(EntityManager), null), .. Listeners(typeof(BulletManager), null),
        $"weapon {unit.currentWeapon?.WeaponID}", $"debuffs {string.Join(',', unit.debuffList)}", $"visible {unit.isVisible}", $"layer {unit.SceneObject.Layer}",
        $"companions {unit.entityData.Babies.Count}",
    ];

    /// <summary>
    /// Yields lines such as "flats[3] 20". The index keeps equal values apart, which Except would
    /// otherwise treat as one.
    /// </summary>
    private static IEnumerable<string> Numbers(EntityAttributeData attribute, string field)
    {
        var values = (IEnumerable)typeof(EntityAttributeData).GetField(field, Hidden)!.GetValue(attribute)!;
        var place = 0;
        foreach (var value in values)
            yield return $"{field}[{place++}] {value.GetType().GetProperty("ValueLong")!.GetValue(value)}";
    }

    // A monster on its way listens for stuns, whatever its skills do.
    private static IEnumerable<string> Listeners(Type type, object? owner) => type.GetFields(Hidden)
        .Where(field => field.FieldType.IsAssignableTo(typeof(Delegate)) && field.Name.StartsWith("Event_") && field.Name != nameof(EntityBase.Event_OnMovAndAttackDisabledChanged) && field.IsStatic == (owner == null))
        .Select(field => $"{type.Name}.{field.Name} {(field.GetValue(owner) as Delegate)?.GetInvocationList().Length ?? 0}");
}
