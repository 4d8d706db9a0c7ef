/*
 * Shows each group that has a skill row of the highest level in an endless round, first at level
 * 3, then at the highest. OnCreated starts the services and gathers the groups; OnUpdate drives
 * the timers and, whenever Seconds have passed, has Begin start the game anew with that one skill
 * and a ring of foes. The field shown counts forms, two for each group, so half of it is the
 * group's index.
 */
using System.Numerics;
using GameFramework;
using Zelk.Frames;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Tables;

namespace Zelk.Desktop.Looking;

/// <summary>Shows every skill of the survival mode in turn, plain and awakened, among foes that take all of it.</summary>
public sealed class SurvivalSkills : Component
{
    private readonly List<int> groups = [];
    private float next;
    private int shown = -1;

    /// <summary>How long each form is shown.</summary>
    [Authored] public float Seconds { get; set; } = 3;

    /// <summary>The first skill group that is shown; 0 begins with the weapon's.</summary>
    [Authored] public int From { get; set; }

    [Authored] public int Foes { get; set; } = 26;

    protected override void OnCreated()
    {
        Services.Start();
        Chance.Seed(3);
        groups.AddRange(TableDataSystem.GetAllMowSkillTableData().Where(static row => row.Level == ConstManager.SuperWeaponMaxLevel).Select(static row => row.GroupId));
        // One before the wanted form, as OnUpdate adds 1 first: index 2 gives 3, so form 4 comes
        // first. An unknown group counts as index 0.
        shown = Math.Max(0, groups.IndexOf(From)) * 2 - 1;
    }

    protected override void OnUpdate()
    {
        TimerSystem.Update();
        if (Clock.Time < next) return;
        next = Clock.Time + Seconds;
        shown = (shown + 1) % (groups.Count * 2);
        Begin(groups[shown / 2], shown % 2 == 0 ? 3 : ConstManager.SuperWeaponMaxLevel);
    }

    private void Begin(int group, int level)
    {
        MowManager.Data.MowChapterIdSelect.Value = 1000;
        MowManager.Instance.StartMowGame();
        if (MowPlayer.Default is not { } hero) return;
        hero.AbilityNode.DestroyChildren();
        hero.EnemySpawner!.Enabled = false;
        MowHeroSkillSystem.Instance.AddMowSkill(new() { SkillGroupId = group, SkillLevel = level });
        Console.WriteLine($"frame {Clock.Frame}: {group} {ToolsUtil.GetMowSkillFromGroupAndLevel(group, level)?.Prefab} level {level}");
        var wave = new MowWaveTableData { MonsterId = 101, MaxHPScale = 10000, MoveSpeedScale = 0.25f, DamageScale = 0 };
        for (var i = 0; i < Foes; i++)
        {
            if (MowManager.Data.GetInstanceFromMonsterId(wave.MonsterId) is not { } foe) return;
            // Each foe stands 2.4 radians further round and 0.16 further out, which makes a
            // spiral: 26 foes reach from 2.2 to 6.2.
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            foe.Transform.Position = new Vector3(sin, cos, 0) * (2.2f + i * 0.16f);
            foe.GetComponent<MowEnemy>()!.OnInit(wave, MowEnemyType.Soldier);
        }
    }
}
