/*
 * Checks the signs that hang over units: floating numbers and health bars. Both are reused or
 * outlive the unit they were made for, so the tests remove a monster with DeInit and then look at
 * what its sign does. The shown state is read from the scene tree, by the names of its child
 * objects.
 */
using GameFramework;
using Zelk.Objects;
using Zelk.Tables;
using Zelk.Texts;

namespace Zelk.Battle.Tests;

public class SignTests : BattleTest
{
    /// <summary>
    /// The sign of the number follows the amount, and a heal gets a plus. Only a crit without an
    /// element gets the text in front and the exclamation mark, and a miss shows no amount.
    /// </summary>
    [Theory]
    [InlineData(HitType.Normal, Element.None, -35, "-35")]
    [InlineData(HitType.Crit, Element.None, -90, "1051113-90!")]
    [InlineData(HitType.Crit, Element.Fire, -90, "-90")]
    [InlineData(HitType.RecoverHP, Element.None, 120, "+120")]
    [InlineData(HitType.Rebound, Element.None, -7, "-7")]
    [InlineData(HitType.Miss, Element.None, 0, "1073066")]
    public void A_number_tells_what_a_blow_did(HitType type, Element element, long amount, string text)
    {
        FloatingText.GetOne()!.Init(Hero, new HitStruct { type = type, element = element, real_hit = amount });

        Assert.Equal(text, All<FloatingText>.First!.SceneObject.FindInTree("text")!.GetComponent<Label>()!.Text);
    }

    [Fact]
    public void A_number_outlives_its_unit_and_goes_by_itself()
    {
        var monster = Monster(3001, 2, 2);
        FloatingText.GetOne()!.Init(monster, new HitStruct { real_hit = -5 });
        Run(0.3f);
        var place = All<FloatingText>.First!.Transform.Position;
        monster.DeInit();
        Run(0.3f);

        Assert.Equal(place, All<FloatingText>.First!.Transform.Position);
        Run(0.5f);
        Assert.Empty(All<FloatingText>.Running);
    }

    [Fact]
    public void A_bar_shows_the_health_of_its_unit_only()
    {
        var monster = Monster(3001, 2, 2);
        Run(1);
        GameLogic.SendHit_Skill(monster, -monster.entityData.MaxHP / 2);
        Run(1);
        var bar = monster.hpSlider!;
        Assert.Equal(monster.entityData.GetHPPercent(), bar.SceneObject.FindInTree("fgProgressBar")!.GetComponent<ImageFillProgressBar>()!.Progress, 0.01f);
        monster.DeInit();

        var next = Monster(3001, 0, 3);
        // The second monster gets the very bar that was at about half for the first, so a full bar
        // here proves that it was set anew.
        Assert.Same(bar, next.hpSlider);
        Assert.Equal(1, bar.SceneObject.FindInTree("fgProgressBar")!.GetComponent<ImageFillProgressBar>()!.Progress);
    }
}
