/*
 * Looks for anything that a learnt skill leaves behind once its battle is over. Describe turns the
 * state of a fresh hero into lines of text. Then, for each row of the level-up table, the hero
 * learns the skill, fights, goes through a door and fights again, and Begin starts a new battle.
 * Lines of the new hero that the fresh one didn't have are traces, gathered over all rows so that
 * one run names them together.
 */
using System.Collections;
using System.Reflection;
using Common.Util;
using GameFramework;
using Zelk.Objects;
using Zelk.Tables;
using Room = GameFramework.Room;

namespace Zelk.Battle.Tests.Units;

public sealed class BattleAfterBattleTests : BattleTest
{
    private const int Companion = 5030;

    [Fact]
    public void A_hero_begins_each_battle_fresh_whatever_it_learnt_in_the_last()
    {
        Begin();
        var fresh = Describe();
        var traces = new List<string>();
        foreach (var row in TableDataSystem.GetAllLevelUpSkillTableData())
        {
            Hero.AddSkill(Companion);
            // The companion is learnt in each round, so that there is somebody to follow through
            // the door. Its own row must not teach it twice.
            if (row.ID != Companion) Hero.AddSkill(row.ID);
            Fight();
            // Copied before the door, so that the same companions are judged behind it even if the
            // hero's list changes on the way.
            var company = Hero.entityData.Babies.ToArray();
            GoThroughDoor();
            if (company.Length == 0 || company.Any(static friend => !friend.IsAlive() || friend.entityData.attribute.Attack.Value == 0 || Distance(friend, Hero) > 3))
                traces.Add($"{row.ID}: a companion stays behind the door");
            Fight();
            Begin();
            // A changed value makes a new line: 2 debuffs where there were 0 give "2 debuffs",
            // which the fresh description lacks.
            traces.AddRange(Describe().Except(fresh).Select(trace => $"{row.ID} leaves {trace}"));
        }
        Assert.True(traces.Count == 0, string.Join('\n', traces.Take(20)));
    }

    private void Begin()
    {
        BattleManager.DeInit();
        BattleManager.BattleHandler = Rules;
        BattleManager.Init(GameFramework.BattleMode.None);
        BattleManager.RoomGenerate.EnterRoom(new Room(1));
        // Six frames pass before the hero is described, for the first description and the later
        // ones alike, so both are taken at the same age.
        Run(0.1f);
    }

    private static void GoThroughDoor()
    {
        BattleManager.RoomGenerate.ExitRoom(BattleManager.RoomGenerate.CurrentRoom!);
        BattleManager.RoomGenerate.EnterRoom(new Room(1));
    }

    // The hero rolls, runs, shoots, is hurt and kills.
    private static void Fight()
    {
        var (foe, victim) = (Monster(3001, 0, 2), Monster(3001, 2, 2));
        Hero.attackCtrl.Disabled = false;
        ((HeroMoveController)Hero.moveCtrl).RollStart(System.Numerics.Vector3.UnitX);
        Run(0.4f);
        GameLogic.SendHit_Body(Hero, foe, -5);
        victim.ChangeHP(Hero, -1_000_000);
        Run(0.4f);
    }

    private static List<string> Describe() =>
    [
        .. Numbers(Hero.entityData.attribute, "flats"), .. Numbers(Hero.entityData.attribute, "rates"), .. Numbers(Hero.entityData), .. Numbers(Hero),
        $"{Hero.mBabySkillIds.Count} companions' skills", $"{Hero.Transform.ChildCount} things on the hero", $"layer {Hero.SceneObject.Layer}",
        $"{Hero.combatSkillList.Count + Hero.otherSkillList.Count} skills", $"{Hero.debuffList.Count} debuffs", $"{Registered()} functions on the frame hub",
    ];

    /// <summary>
    /// The index is part of the line. Without it, equal values would fall together in the
    /// comparison and a value that changed its place would go unseen.
    /// </summary>
    private static IEnumerable<string> Numbers(EntityAttributeData attribute, string field)
    {
        var place = 0;
        foreach (var value in (IEnumerable)Hidden(attribute.GetType().BaseType!, field).GetValue(attribute)!)
            yield return $"{field}[{place++}] {value.GetType().GetProperty("ValueLong")!.GetValue(value)}";
    }

    /// <summary>
    /// Covers public properties of primitive types, so texts, enums and objects are passed over.
    /// Floats and the agent's number are left out of the comparison.
    /// </summary>
    private static IEnumerable<string> Numbers(object thing) => thing.GetType().GetProperties()
        .Where(static property => property.PropertyType.IsPrimitive && property.PropertyType != typeof(float) && property.Name != nameof(EntityBase.rvoAgentID))
        .Select(property => $"{property.Name} {property.GetValue(thing)}");

    private static int Registered() => ((string[])["onUpdate", "onUpdateIgnoreTime", "onLateUpdate", "onFixedUpdate"]).Sum(static clock =>
    {
        var list = Hidden(typeof(Updater), clock).GetValue(Updater.GetUpdater())!;
        return ((ICollection)Hidden(list.GetType(), "functions").GetValue(list)!).Count;
    });

    /// <summary>
    /// Reflection doesn't find private fields of a base class through a derived type, which is why
    /// Numbers asks with BaseType. An unknown name gives null, and the caller fails on it.
    /// </summary>
    private static FieldInfo Hidden(Type type, string field) => type.GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!;
}
