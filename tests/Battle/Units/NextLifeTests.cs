/*
 * Checks that a unit taken up again behaves like a new one, and that what units carry stays right
 * when others split, join or fall. Most tests kill a unit, let time pass for its return, and call
 * the same kind again. FirstShot measures one archer's life from its arrival to its first attack
 * and then removes it.
 */
using GameFramework;

namespace Zelk.Battle.Tests.Units;

/// <summary>Units are used again: nobody may notice.</summary>
public sealed class NextLifeTests : BattleTest
{
    private const int Splitting = 3018;
    private const int Archer = 3003;
    private const int Thunder = 2003;
    private const int HealingShots = 8304;

    [Fact]
    public void A_thunder_shot_that_fells_a_splitting_monster_spares_its_pieces()
    {
        // One that is ready to be used again.
        Monster(Splitting, 3, 5).SetDivideData(0, 0, 0);
        EntityManager.MonsterList[0].ChangeHP(null, -1_000_000);
        Run(5);
        // One point of health, so the first hit that lands fells it and the pieces appear. They
        // must then have full health, untouched by the thunder.
        Monster(Splitting, 0, 3).entityData.InitHP(1);
        Hero.AddDebuff(Thunder);
        Hero.attackCtrl.Disabled = false;

        Assert.True(RunUntil(static () => EntityManager.MonsterList.Count == 2, 5));

        Assert.All(EntityManager.MonsterList, static piece => Assert.Equal(piece.entityData.MaxHP, piece.entityData.CurrentHP));
    }

    [Fact]
    public void A_monster_met_again_takes_as_long_to_its_first_shot()
    {
        // The hero has to outlive both archers.
        Hero.entityData.SetInvincible(true);
        var first = FirstShot();
        Run(5);
        var again = FirstShot();

        Assert.InRange(again - first, -0.1f, 0.1f);
    }

    [Fact]
    public void Whoever_joins_later_has_learnt_what_companions_learn_and_twins_too()
    {
        Hero.AddSkill(5089);
        Hero.AddSkill(5030);
        Hero.AddSkill(5077);

        Assert.Equal(2, Hero.entityData.Babies.Count);
        // One companion comes after the lesson 5089, and the second joins through 5077. Each must
        // know the skill exactly once, neither missing it nor holding it double.
        Assert.All(Hero.entityData.Babies, static friend => Assert.Single(friend.combatSkillList, static skill => skill.SkillTableData.ID == HealingShots));
    }

    [Fact]
    public void A_piece_that_falls_in_its_flight_lies_where_it_fell()
    {
        var piece = Monster(Splitting, 0, 3);
        piece.PlayDividingAnimation(new(5, 0, 3));
        Run(0.1f);
        piece.SetDivideData(0, 0, 0);
        piece.ChangeHP(null, -1_000_000);
        var place = piece.Position;
        Run(0.3f);

        Assert.Equal(place, piece.Position);
    }

    private static float FirstShot()
    {
        var archer = Monster(Archer, 0, 3);
        var (begun, shot) = (Clock.Time, false);
        archer.Event_OnAttack += Note;
        Assert.True(RunUntil(() => shot, 10));
        // A unit may be used again, so a handler left on it would also hear its next life.
        archer.Event_OnAttack -= Note;
        archer.ChangeHP(null, -1_000_000);
        return Clock.Time - begun;

        void Note() => shot = true;
    }
}
