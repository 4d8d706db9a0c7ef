/*
 * Checks what companions, the units in Hero.entityData.Babies, do for the hero: attack, heal,
 * block shots, keep up and share his bonuses. A companion comes with a skill that is installed on
 * the hero, and the tests then place foes with enough health to last. For the sound test the class
 * is itself the output of AudioSource and gathers the names of the clips played once; Close takes
 * it out again.
 */
using System.Numerics;
using GameFramework;
using Zelk.Sounds;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Skills;

public sealed class CompanionTests : BattleTest, ISoundOutput
{
    private readonly HashSet<string> heard = [];

    [Theory]
    [InlineData(5030, "Weapon_Wand_Attack")]
    [InlineData(5031, "Weapon_Bow_Attack")]
    [InlineData(5032, "Element_Fire_Hit")]
    public void A_companion_is_heard_when_it_attacks(int skill, string clip)
    {
        SoundSystem.Initialize();
        AudioSource.Output = this;
        new SkillBase().Install(Hero, TableDataSystem.GetSingleSkillTableData(skill)!);
        Run(4);
        // Four seconds without a foe must stay silent, so that the clip heard later can only come
        // from an attack.
        Assert.DoesNotContain(clip, heard);

        Monster(3002, 0, -3).entityData.ApplyAttributes("HPMax", 1_000_000);
        Run(4);

        Assert.Contains(clip, heard);
    }

    [Theory]
    [InlineData(5030)]
    [InlineData(5031)]
    [InlineData(6007)]
    public void A_companion_shoots_on_behind_every_door(int skill)
    {
        Load(1);
        Hero.AddInitialSkill(skill);
        // Taken once before the doors: the same companion has to go on shooting in each room, not
        // a new one.
        var friend = Assert.Single(Hero.entityData.Babies);
        var shots = 0;
        BulletManager.Event_OnBulletSpawn += (shooter, _) => shots += shooter == friend ? 1 : 0;
        foreach (var name in (string[])["Normal_S_1_1", "Normal_S_1_2"])
        {
            BattleManager.RoomGenerate.EnterRoom(new(name));
            Hero.attackCtrl.Disabled = true;
            // Set back after the door, so shots from the room before don't count for this one.
            shots = 0;
            Run(6);
            Assert.True(shots > 0 && friend.isVisible && friend.SceneObject.IsActiveInTree, name);
            BattleManager.RoomGenerate.ExitRoom(BattleManager.RoomGenerate.CurrentRoom!);
        }
    }

    [Theory]
    [InlineData(5030)]
    [InlineData(5032)]
    public void A_kind_companion_heals_its_owner_now_and_then_while_it_attacks(int companion)
    {
        const int KindFriends = 5089;
        Hero.AddSkill(companion);
        Hero.AddSkill(KindFriends);
        // Keeps the monster from taking the single point of health that the hero is left with.
        Hero.entityData.SetInvincible(true);
        Monster(3002, 0, -3).entityData.ApplyAttributes("HPMax", 1_000_000);
        Hero.entityData.InitHP(1);

        Assert.True(RunUntil(() => Hero.entityData.CurrentHP > 1, 60));
        // RunUntil stops at the first gain, so the range measures one heal: about one to three
        // percent of full health.
        Assert.InRange(Hero.entityData.GetHPPercent(), 0.01f, 0.03f);
    }

    [Theory]
    [InlineData(5030)]
    [InlineData(5031)]
    [InlineData(5032)]
    public void A_brave_companion_stops_the_shots_that_come_its_way(int companion)
    {
        const int BraveFriends = 5079;
        Hero.AddSkill(companion);
        Hero.AddSkill(BraveFriends);
        Hero.SetPosition(default);
        Monster(3002, 0, 5).entityData.ApplyAttributes("HPMax", 1_000_000);
        var health = Hero.entityData.CurrentHP;

        // The companion is put back at z = 2 throughout the run, between the monster at 5 and the
        // hero at 0. Unchanged health then means that no shot got past it.
        Run(6, static () => Hero.entityData.Babies[0].SetPosition(new(0, 0, 2)));

        Assert.Equal(health, Hero.entityData.CurrentHP);
    }

    [Fact]
    public void What_a_companion_defeats_has_fallen_for_its_owner()
    {
        Hero.AddSkill(5030);
        EntityBase? fallen = null;
        Hero.Event_OnKillEntity += foe => fallen = foe;
        var foe = Monster(3001, 0, 5);
        // The blow comes from the companion, yet the event is expected on the hero.
        foe.ChangeHP(Hero.entityData.Babies[0], -1_000_000);
        Assert.Same(foe, fallen);
    }

    [Fact]
    public void A_companion_keeps_up_with_the_fastest_hero()
    {
        Hero.AddSkill(5030);
        Hero.entityData.ApplyAttributes(AttributeName.MoveSpeedPercent, 10_000);
        Hero.SetPosition(new(-9, 0, 0));
        Hero.entityData.Babies[0].SetPosition(Hero.Position);

        // The hero starts at the left with the companion on the same spot and runs right without a
        // pause, so any lag shows as distance.
        Run(1.5f, static () => Hero.moveCtrl.Moving(Vector3.UnitX));

        Assert.True(Distance(Hero.entityData.Babies[0], Hero) < 3);
    }

    [Fact]
    public void Companions_who_come_later_are_as_strong_as_those_who_were_there()
    {
        const int GoodCompany = 5057;
        Hero.AddSkill(5030);
        Hero.AddSkill(GoodCompany);
        Hero.AddSkill(5031);

        var strengths = Hero.entityData.Babies.Select(static friend => friend.entityData.attribute.Attack).ToList();
        // One companion came before the skill and one after it, and both must have half as much
        // again as their base: 20 would become 30.
        Assert.All(strengths, static strength => Assert.Equal(strength.ValueCount * 3 / 2, strength.Value));
    }

    void ISoundOutput.Play(AudioSource source) { }

    void ISoundOutput.Stop(AudioSource source) { }

    void ISoundOutput.Adjust(AudioSource source) { }

    void ISoundOutput.PlayOnce(AudioSource source, AudioClip clip) => heard.Add(clip.Name);

    /// <summary>
    /// AudioSource.Output is static and would otherwise still point to this test when the next one
    /// plays a sound.
    /// </summary>
    protected override void Close() => AudioSource.Output = null;
}
