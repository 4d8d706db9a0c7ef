/*
 * Checks skills that must do harm while the hero only moves, and that the shots they cause end and
 * he isn't pushed about. The main test takes the skills one by one: it places four foes, installs
 * the skill, runs the hero to and fro and compares the foes' summed health. Skills that did
 * nothing land in idle, blows without a source in nobodys.
 */
using System.Numerics;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Skills;

/// <summary>Skills that fight for a hero who doesn't.</summary>
public sealed class FightingSkillTests : BattleTest
{
    /// <summary>
    /// The control among the skills. It must be the only idle one: were it missing from the list,
    /// something other than the skills would be hurting the foes.
    /// </summary>
    private const int OnlyAnAttribute = 5001;

    private static readonly int[] skills =
    [
        OnlyAnAttribute, 5017, 5018, 5019, 5020, 5021, 5024, 5026, 5027, 5028, 5029, 5030, 5031, 5032, 5037, 5039, 5044, 5046, 5048, 5058,
        5066, 5068, 5069, 5070, 5072, 5082, 5084, 5096, 5098, 5099,
    ];

    [Fact]
    public void A_hero_who_only_runs_about_hurts_and_defeats_foes_with_each_of_them()
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000);
        Hero.attackCtrl.Disabled = false;
        var idle = new List<int>();
        var nobodys = new HashSet<int>();
        foreach (var id in skills)
        {
            // Beside the hero's way, and where orbs circle.
            EntityMonsterBase[] foes = [Monster(3001, -1.2f, 0.9f), Monster(3001, 1.2f, 0.9f), Monster(3001, 0, 3.5f), Monster(3001, 0, -3.5f)];
            Hero.SetPosition(Vector3.Zero);
            foreach (var foe in foes)
            {
                foe.entityData.ApplyAttributes("HPMax", 1_000_000);
                // Whoever falls by a blow without a source was defeated by nobody.
                foe.Event_OnHitted += (source, _) =>
                {
                    if (source == null) nobodys.Add(id);
                };
            }
            var skill = new SkillBase();
            skill.Install(Hero, TableDataSystem.GetSingleSkillTableData(id)!);
            // Summed before the fifth monster comes, so its death is not mistaken for harm to the
            // four.
            var health = foes.Sum(static foe => foe.entityData.CurrentHP);
            // A kill close by and a missed hit wake those skills that wait for one of them.
            Monster(3001, 0, 2).ChangeHP(Hero, -1_000_000);
            Hero.RaiseHitMissed();
            // Turns every 40 frames: frames 0 to 39 go right, 40 to 79 left, so the hero stays
            // near the foes and never stands still.
            Run(6, () => Hero.moveCtrl.Moving(Clock.Frame / 40 % 2 == 0 ? Vector3.UnitX : -Vector3.UnitX));
            if (foes.Sum(static foe => foe.entityData.CurrentHP) >= health) idle.Add(id);
            skill.Uninstall();
            foreach (var foe in foes)
                foe.ChangeHP(null, -2_000_000);
            Run(2, () => Hero.moveCtrl.Moving(Vector3.UnitX));
        }
        Assert.Equal($"{OnlyAnAttribute}", string.Join(' ', idle));
        Assert.Empty(nobodys);
    }

    [Fact]
    public void Sparks_and_splinters_come_to_an_end()
    {
        foreach (var skill in (int[])[5045, 5056])
            Hero.AddSkill(skill);
        foreach (var x in (float[])[-1, 1])
            Monster(3001, x, 4).entityData.ApplyAttributes("HPMax", 1_000_000_000);
        Hero.attackCtrl.Disabled = false;
        Run(1);
        Hero.attackCtrl.Disabled = true;
        // Three seconds for what is still in flight to burn out. Both foes survive, so a chain
        // that feeds itself would go on and be counted in the next second.
        Run(3);
        var later = 0;
        BulletManager.Event_OnBulletSpawn += (_, _) => later++;

        Run(1);

        Assert.Equal(0, later);
    }

    [Theory]
    [InlineData(5041)]
    [InlineData(5050)]
    public void Who_runs_through_foes_still_does_with_water_and_rocks(int another)
    {
        const int SlipThrough = 5088;
        Hero.AddSkill(SlipThrough);
        Hero.AddSkill(another);
        Hero.SetPosition(Vector3.Zero);
        // The foe overlaps the hero and can't move, so if the two still collided, the hero would
        // be the one to give way.
        Monster(3001, 0.3f, 0).entityData.AddMoveDisable();

        Run(0.5f);

        Assert.Equal(Vector3.Zero, Hero.Position);
    }
}
