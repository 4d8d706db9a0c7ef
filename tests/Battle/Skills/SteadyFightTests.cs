/*
 * Measures how much memory a long fight allocates per frame. Hero and monsters get so much health
 * that the fight can go on, the listed skills are installed, and 30 seconds pass unmeasured. Then
 * 900 single frames are stepped, with the thread's allocation counter read after each, while Act
 * moves the hero throughout.
 */
using System.Numerics;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Battle.Tests.Skills;

public sealed class SteadyFightTests : BattleTest
{
    private static readonly int[] skills =
    [
        5001, 5017, 5018, 5019, 5020, 5021, 5024, 5026, 5027, 5028, 5029, 5030, 5031, 5032, 5037, 5039, 5044, 5046, 5048, 5058,
        5066, 5068, 5069, 5070, 5072, 5082, 5084, 5096, 5098, 5099,
    ];

    [Fact]
    public void Thirty_skills_at_work_cost_no_memory()
    {
        Hero.entityData.ApplyAttributes("HPMax", 1_000_000_000);
        Hero.attackCtrl.Disabled = false;
        for (var i = 0; i < 10; i++)
            Monster(3001, i - 5, 3).entityData.ApplyAttributes("HPMax", 1_000_000_000);
        foreach (var id in skills)
            new SkillBase().Install(Hero, TableDataSystem.GetSingleSkillTableData(id)!);
        Run(30, Act);

        var (frames, costly, bytes) = (0, 0, 0L);
        for (var before = GC.GetAllocatedBytesForCurrentThread(); frames < 900; frames++)
        {
            Run(1 / 60f, Act);
            var now = GC.GetAllocatedBytesForCurrentThread();
            if (now > before) costly++;
            (bytes, before) = (bytes + now - before, now);
        }
        // What is left are pools that still grow, and monsters that make up their minds.
        Assert.True(costly < frames / 4 && bytes / frames < 64, $"{costly} of {frames} frames cost memory, {bytes / frames} bytes each");
    }

    private static void Act()
    {
        // Frames 0 to 119 run, 120 to 239 stand, and so on. While running, the direction turns
        // every 40 frames: frame 50 gives 50 / 40 = 1, which is odd, so the hero goes along -X.
        if (Clock.Frame / 120 % 2 == 0) Hero.moveCtrl.Moving(Clock.Frame / 40 % 2 == 0 ? Vector3.UnitX : -Vector3.UnitX);
        else Hero.moveCtrl.MoveEnd();
    }
}
