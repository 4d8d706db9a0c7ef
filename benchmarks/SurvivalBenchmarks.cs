/*
 * Measures a frame of the survival game with 100 or 500 foes around the hero. Begin chooses the
 * chapter and weapon, starts the game, places foes and 300 orbs by hand, adds the skills and runs
 * 720 frames to get everything going. Frame restores the hero's health and then steps once, so the
 * crowd it finds is the one the last call left.
 */
using BenchmarkDotNet.Attributes;
using GameFramework;
using Zelk.Tables;

namespace Zelk.Benchmarks;

/// <summary>One frame of a survival run without its pictures: foes press on the hero, orbs lie about, and six skills fire at their highest level.</summary>
[MemoryDiagnoser, ShortRunJob]
public class SurvivalBenchmarks
{
    [Params(100, 500)] public int Foes { get; set; }

    [GlobalSetup]
    public void Begin()
    {
        Engine.Reset();
        Debug.ConsoleSink = static (_, _) => { };
        TableDataSystem.Event_OnLoadOneTableData += TableLoadBenchmarks.TableText;
        AssetSystem.Initialize();
        // Both choices must be set before the game starts.
        var data = MowManager.Data;
        (data.MowChapterIdSelect.Value, data.MowWeaponType.Value) = (1000, (int)Weapons.Arch);
        MowManager.Instance.StartMowGame();
        Engine.StepFrames(1);
        // With the spawner off, the foes placed below make up the crowd.
        MowPlayer.Default!.EnemySpawner!.Enabled = false;
        for (var i = 0; i < Foes; i++)
        {
            var foe = data.GetInstanceFromMonsterId(101 + i % 13)!;
            // Turning by 137.5 for each foe while the distance grows spreads them in a spiral: the
            // first stands at 2, the 500th at 2 + 499 * 0.03 = 16.97.
            foe.Transform.Position = new(ToolsUtil.GetDirection(i * 137.5f) * (2 + i * 0.03f), 0);
            // Takes the same monster id as the instance above, from 101 to 113. The large health
            // scale lets foes outlast the measurement.
            foe.GetComponent<MowEnemy>()!.OnInit(new MowWaveTableData { MonsterId = 101 + i % 13, MaxHPScale = 100000, MoveSpeedScale = 1 }, MowEnemyType.Soldier);
        }
        for (var i = 0; i < 300; i++)
        {
            var orb = data.ExpPool!.GetInstance();
            orb.Transform.Position = new(ToolsUtil.GetDirection(i * 137.5f) * (3 + i * 0.05f), 0);
            orb.GetComponent<MowExp>()!.OnInit(3);
        }
        foreach (var group in new[] { 1115, 1102, 1104, 1002, 1106, 1114 })
            MowHeroSkillSystem.Instance.AddMowSkill(new() { SkillGroupId = group, SkillLevel = 6 });
        Engine.StepFrames(720);
    }

    [Benchmark]
    public void Frame()
    {
        // Who falls and rises again would blast the crowd away.
        MowPlayer.Default!.PlayerProp!.HP = MowPlayer.Default.PlayerProp.MaxHP;
        Engine.StepFrames(1);
    }
}
