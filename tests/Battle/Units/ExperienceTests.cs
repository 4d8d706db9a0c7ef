/*
 * Checks that a small bonus on experience adds up over many gains of one point instead of being
 * lost to rounding at each.
 */
using System.Numerics;
using GameFramework;

namespace Zelk.Battle.Tests.Units;

public sealed class ExperienceTests : BattleTest
{
    [Fact]
    public void A_few_percent_more_count_with_small_foes_too()
    {
        Hero.entityData.ApplyAttributes("53:500", false);
        for (var i = 0; i < 20; i++) Hero.entityData.ApplyAttributes("Exp", 1);
        // 500 in 10,000 is 5 percent, so 20 gains of 1 make 20 × 1.05 = 21.
        Assert.Equal(21, Hero.entityData.Exp);
    }

    [Fact]
    public void Rooms_that_teach_a_little_more_do_so_with_small_foes_too()
    {
        ChapterMapAttributeData.Current.MonsterExpPercent.UpdateValuePercent(500);
        DropItemMgr.absorbEnabled = true;
        for (var i = 0; i < 20; i++) BattleManager.GenerateDropExp(Vector3.Zero, new() { ExpDrop = 1 });
        Run(5);
        Assert.Equal(21, Hero.entityData.Exp);
    }
}
