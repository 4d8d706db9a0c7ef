/*
 * Measures one simulated step of 1/60 second in a fight with 30 or 100 monsters. Begin sets up the
 * room and the battle, then calls Frame 1200 times, so measuring starts 20 simulated seconds into
 * the fight. Frame adds at most one bullet and steps the engine, and what it leaves behind is the
 * start of the next call.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using GameFramework;
using Zelk.Desktop.Looking;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Tables;
using Zelk.Templates;

namespace Zelk.Benchmarks;

/// <summary>One frame of a fight without its pictures: monsters chase and attack the hero, and 300 more bullets are in the air.</summary>
[MemoryDiagnoser, ShortRunJob]
public class BattleBenchmarks
{
    private readonly BulletGameData slow = new();

    [Params(30, 100)] public int Monsters { get; set; }

    [GlobalSetup]
    public void Begin()
    {
        Engine.Reset();
        Debug.ConsoleSink = static (_, _) => { };
        AssetSystem.Initialize();
        AssetSystem.Load<SceneObject>("RoomTileMap")!.Clone();
        var battle = new SceneObject("battle").AddComponent<SampleBattle>();
        (battle.Units, battle.AtOnce, battle.Attributes) = ([3001, 3002, 3003, 3005, 3006, 3007, 3008, 3010], Monsters, ["HPMax + 1000000000"]);
        Engine.StepFrames(2);
        // Reaches only monsters that are in the list by now, hence the two frames before it. The
        // huge health keeps the crowd from thinning out while it is measured.
        foreach (var monster in EntityManager.MonsterList)
            monster.entityData.ApplyAttributes("HPMax", 1000000000);
        // One such bullet a frame with a flight of 5000 ms adds up to 5 * 60 = 300 in the air.
        slow.Init(new MonsterWeaponTableData { BulletBallistic = BulletBallistic.Straight, BulletSpeed = 1, BulletFlyTime = 5000, TriggerInterval = -1, BulletRotateSpeed = Vector3.Zero });
        for (var i = 0; i < 1200; i++)
            Frame();
    }

    [Benchmark]
    public void Frame()
    {
        // The list must hold at least one monster, because an index into it is drawn.
        var shooter = EntityManager.MonsterList[Chance.Range(0, EntityManager.MonsterList.Count)];
        if (BulletManager.GetBullet(shooter, 2001, 0, true, Vector3.Zero, 0, slow) is { } bullet)
        {
            bullet.Transform.Position = new(Chance.Range(-8f, 8f), 1, Chance.Range(-6f, 6f));
            bullet.SetTargetPosition(new(Chance.Range(-8f, 8f), 1, Chance.Range(-6f, 6f)), 0, 0);
        }
        Engine.Step(1 / 60f);
    }
}
