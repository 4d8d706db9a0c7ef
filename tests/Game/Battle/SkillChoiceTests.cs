/*
 * Checks that skill choices which are due together come up one by one, and that only those earned
 * by levels move the level shown. Both tests wait for the popup, let it settle for some frames,
 * tap a skill and count learnSkillList.
 */
using GameFramework;

namespace Zelk.Game.Tests.Battle;

public sealed class SkillChoiceTests : BattleScreenTest
{
    [Fact]
    public void Levels_gained_at_once_are_taken_one_after_the_other()
    {
        // Adds just what the next level lacks, so the hero goes from 1 to 4 and is owed three
        // choices.
        while (Hero.entityData.Level < 4)
            Hero.entityData.AddExp(Hero.entityData.LevelUpExp - Hero.entityData.Exp);
        for (var level = 1; level < 4; level++)
        {
            Await<BattleChooseSkillUI>();
            // The label lags behind the hero: it shows 1, 2 and 3 during the choices and 4 after
            // the last.
            Assert.Equal($"{level}", TextOf("BattleUI", "levelText"));
            Engine.StepFrames(20);
            Tap("skill2");
            // Tapped again before the popup has gone.
            Tap("skill1");
            Engine.StepFrames(31);
            Assert.Equal(level, Hero.learnSkillList.Count);
            Assert.False(UISystem.IsOpen<BattleChooseSkillUI>());
            Assert.False(GameLogic.Paused);
        }
        Engine.StepFrames(120);
        Assert.False(UISystem.IsOpen<BattleChooseSkillUI>());
        Assert.Equal("4", TextOf("BattleUI", "levelText"));
    }

    [Fact]
    public void Talents_are_chosen_without_costing_a_level()
    {
        // Two extra skills mean two choices, while the level stays at 1.
        Hero.entityData.ApplyAttributes("ExtraSkill", 2);
        UISystem.Show<BattleChooseSkillUI>()!.SetChooseSkillType(ChooseSkillType.BattleStart);
        for (var talent = 1; talent <= 2; talent++)
        {
            Await<BattleChooseSkillUI>();
            Engine.StepFrames(20);
            Tap("skill1");
            Engine.StepFrames(31);
            Assert.Equal(talent, Hero.learnSkillList.Count);
        }
        Engine.StepFrames(60);
        Assert.False(UISystem.IsOpen<BattleChooseSkillUI>());
        Assert.Equal("1", TextOf("BattleUI", "levelText"));
    }
}
