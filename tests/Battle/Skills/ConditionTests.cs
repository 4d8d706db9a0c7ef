/*
 * Checks skills whose effect depends on time, on the hero's state or on a place. Each test learns
 * a skill through Learn, reads an attribute while the condition holds and, where it should pass,
 * reads it again later.
 */
using GameFramework;
using Zelk.Tables;
using Room = GameFramework.Room;

namespace Zelk.Battle.Tests.Skills;

/// <summary>Skills that hold for a while, or as long as something does.</summary>
public sealed class ConditionTests : BattleTest
{
    private const int Mossling = 3001;

    [Fact]
    public void Lamplight_shines_its_time_in_a_room_after_a_quick_one()
    {
        const int Lamplight = 6006;
        Learn(Lamplight);
        BattleManager.RoomGenerate.EnterRoom(new Room(1));
        Run(5);
        BattleManager.RoomGenerate.EnterRoom(new Room(1));
        // 7.5 seconds into the second room are 12.5 since the first. The bonus must still be
        // there, so the time counts from the latest room; one second later it is over.
        Run(7.5f);
        Assert.True(Hero.entityData.attribute.Attack.ValuePercent > 0);

        Run(1);
        Assert.Equal(0, Hero.entityData.attribute.Attack.ValuePercent);
    }

    [Theory]
    [InlineData(5086)]
    [InlineData(5090)]
    [InlineData(5040)]
    public void What_helps_the_hurt_or_the_standing_helps_who_is_so_already(int skill)
    {
        Hero.entityData.ApplyAttributes("HPMax", 1000);
        // The hero is down to 20 of 1000 before he learns the skill. His health doesn't change
        // afterwards, so the skill has to look at it when it is installed.
        Hero.entityData.InitHP(20);
        var before = Strength();

        Learn(skill);

        Assert.True(Strength() > before);
    }

    [Fact]
    public void Cold_fog_slows_whoever_stays_in_it_until_it_is_gone()
    {
        const int ColdFog = 5055;
        Learn(ColdFog);
        var foe = Monster(Mossling, 0.3f, 3);
        // Without its AI the foe stays 0.3 beside the spot where the other one falls and leaves
        // the fog.
        foe.monsterAI.AIPause();
        var pace = foe.entityData.attribute.Pace;
        Monster(Mossling, 0, 3).ChangeHP(Hero, -1_000_000);

        Run(4.5f);
        Assert.True(foe.entityData.attribute.Pace < pace);
        Run(3);
        Assert.Equal(pace, foe.entityData.attribute.Pace);
    }

    private static void Learn(int id) => new SkillBase().Install(Hero, TableDataSystem.GetSingleSkillTableData(id)!);

    /// <summary>
    /// Adds up three attributes, since the skills tested here may raise different ones; a gain in
    /// any of them raises the sum.
    /// </summary>
    private static float Strength()
    {
        var attribute = Hero.entityData.attribute;
        return attribute.Attack.ValuePercent + attribute.AttackSpeed.Value + attribute.DamageResistancePercent.Value;
    }
}
