/*
 * Checks the rules by which the skill manager makes offers, from the first new skill to the meal
 * that is left at the end. Learn brings skills to a wanted level through UpgradeSkill, the same
 * call a choice makes, so the manager's lists stay true. Offers are random, so tests draw many
 * times before they take something as present or absent.
 */
namespace Zelk.Survival.Tests;

/// <summary>What is offered at a new level and on the wheel.</summary>
public sealed class SkillOfferTests : RunTest
{
    private const int Arrow = 1001;
    private const int QuickHands = 2007;
    private const int Heal = 900000;

    private static MowPlayerSkillManager Skills => Hero.SkillManager!;

    public SkillOfferTests() => Begin();

    [Fact]
    public void An_offer_has_three_different_skills_and_choosing_one_teaches_it()
    {
        for (var i = 0; i < 40; i++)
        {
            var offer = Skills.GetSkillList();
            Assert.Equal(3, offer.Select(static card => card.SkillGroupId).Distinct().Count());
        }
        // Level 0 marks a skill not yet learnt. UpgradeSkill changes this very card and puts it in
        // the manager's list, so it can be examined afterwards.
        var card = Skills.GetSkillList().Find(static card => card.SkillLevel == 0)!;
        Skills.UpgradeSkill(card);
        Assert.Equal(1, card.SkillLevel);
        Assert.Equal(ToolsUtil.GetMowSkillFromGroupAndLevel(card.SkillGroupId, 1)!.ID, card.SkillId);
        Assert.Contains(card, Skills.MainSkillList.Concat(Skills.PassiveSkillList));
    }

    [Fact]
    public void A_full_grown_skill_awakens_once_its_passive_one_is_known()
    {
        var arrow = Learn(Arrow, 5);
        // Level 5 is the last ordinary level. Without its passive skill the arrow has nowhere to
        // go and must not take up a place in the offer.
        Assert.All(Enumerable.Range(0, 30), _ => Assert.DoesNotContain(arrow, Skills.GetSkillList()));

        Learn(QuickHands, 1);
        // Once ready, the awakening comes first in the offer. It leads to level 6, after which the
        // skill is offered no more.
        Assert.Same(arrow, Skills.GetSkillList()[0]);
        Skills.UpgradeSkill(arrow);
        Assert.Equal((6, 1), (arrow.SkillLevel, Data.SkillAwakeCount.Value));
        Assert.DoesNotContain(arrow, Skills.GetSkillList());
    }

    [Fact]
    public void With_all_places_taken_only_what_is_owned_grows_and_in_the_end_there_is_a_meal()
    {
        // Six main and six passive skills fill all places. A new skill would show up as a card of
        // level 0.
        int[] mains = [Arrow, 1101, 1103, 1104, 1105, 1107], passives = [2001, 2002, 2003, 2004, 2009, 2015];
        foreach (var group in mains.Concat(passives))
            Learn(group, 4);
        Assert.All(Enumerable.Range(0, 30).SelectMany(_ => Skills.GetSkillList()), static card => Assert.Equal(4, card.SkillLevel));

        // The loop below ends because each awakened skill leaves the offer. Those without their
        // passive skill stay at 5 and aren't offered either, so only the meal remains.
        foreach (var group in mains.Concat(passives))
            Learn(group, 5);
        // Those whose passive skill is known awaken first.
        while (Skills.GetSkillList()[0] is { IsSpecialSkill: false } ready)
            Skills.UpgradeSkill(ready);
        var meal = Assert.Single(Skills.GetSkillList());
        Assert.Equal((Heal, true), (meal.SkillGroupId, meal.IsSpecialSkill));
        // Asked for five, the wheel still gives the meal just once.
        Assert.Single(Skills.OnRandomWheelSkill(5));
        Hero.PlayerProp.HP = 10;
        Skills.UpgradeSkill(meal);
        Assert.True(Hero.PlayerProp.HP > 10);
    }

    // Crescents aren't shot more often, and without a sharp eye no blow is a heavy one.
    [Theory]
    [InlineData(Weapons.Arch, 2007, null, true)]
    [InlineData(Weapons.Boomerang, 2007, null, false)]
    [InlineData(Weapons.Boomerang, 2007, 1120, true)]
    [InlineData(Weapons.Arch, 2006, null, false)]
    [InlineData(Weapons.Arch, 2006, 2005, true)]
    [InlineData(Weapons.Arch, 2011, null, false)]
    [InlineData(Weapons.Arch, 2011, 1114, true)]
    public void Passive_skills_are_offered_once_they_do_something(Weapons weapon, int passive, int? with, bool isOffered)
    {
        // The constructor has begun a run with the bow; this one replaces it with the weapon under
        // test.
        Begin(weapon: weapon);
        if (with is { } other) Learn(other, 1);
        var offered = Enumerable.Range(0, 200).SelectMany(static _ => Skills.GetSkillList()).Any(card => card.SkillGroupId == passive);
        Assert.Equal(isOffered, offered);
    }

    [Fact]
    public void The_wheel_gives_no_more_levels_than_there_are()
    {
        Learn(Arrow, 5);
        var boots = Learn(2003, 3);
        // The arrow is full and its passive skill unknown, so only the boots can grow, from 3 to
        // 5. The same card is returned once for each level.
        Assert.Equal([boots, boots], Skills.OnRandomWheelSkill(5));
    }

    private static MowSkillItemData Learn(int group, int level)
    {
        // An owned skill must be used again, as a new object would start at level 0. The link is
        // read from the row of level 6, and a group without one gets 0.
        var skill = Skills.MainSkillList.Concat(Skills.PassiveSkillList).FirstOrDefault(skill => skill.SkillGroupId == group)
            ?? new() { SkillGroupId = group, LinkPassiveSkillGroup = ToolsUtil.GetMowSkillFromGroupAndLevel(group, 6)?.LinkSkill ?? 0 };
        while (skill.SkillLevel < level)
            Skills.UpgradeSkill(skill);
        return skill;
    }
}
