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
        Assert.DoesNotContain(clip, heard);

        Monster(3002, 0, -3).entityData.ApplyAttributes("HPMax", 1_000_000);
        Run(4);

        Assert.Contains(clip, heard);
    }

    void ISoundOutput.Play(AudioSource source) { }

    void ISoundOutput.Stop(AudioSource source) { }

    void ISoundOutput.Adjust(AudioSource source) { }

    void ISoundOutput.PlayOnce(AudioSource source, AudioClip clip) => heard.Add(clip.Name);

    protected override void Close() => AudioSource.Output = null;
}
