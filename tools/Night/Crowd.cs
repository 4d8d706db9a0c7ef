using GameFramework;
using Zelk.Objects;
using Zelk.Survival.Tests;
using Zelk.Tables;

namespace Zelk.Night;

/// <summary>
/// A crowd that never ends around a hero who can't die and has one skill: what a skill does, without luck at cards and without the rest
/// of the run. The hero flees and stands by turns.
/// </summary>
internal static class Crowd
{
    private const int FramesPerSecond = 60;
    private const int Seconds = 60;
    private const int Foes = 40;
    private const int Health = 150;
    private const int Foe = 101;

    // As in the middle of a run.
    private const float View = 10;

    private static readonly MowWaveTableData wave = new() { MonsterId = Foe, MoveSpeedScale = 1.1f };

    /// <returns>The damage a second.</returns>
    public static double Meet(int skill, int level)
    {
        using var player = new ScriptedPlayer(answersScreens: false);
        MowManager.Data.MowChapterIdSelect.Value = TableDataSystem.GetAllMowChapterTableData()[0].ID;
        MowManager.Instance.StartMowGame();
        Engine.StepFrames(1);
        var hero = MowPlayer.Default!;
        hero.EnemySpawner!.Enabled = false;
        hero.AbilityNode.DestroyChildren();
        if (MowManager.MowCamera is { } camera) camera.HalfHeight = View;
        hero.EnemySpawner.RefreshSpawnPosition();
        wave.MaxHPScale = (float)Health / TableDataSystem.GetSingleMowMonsterTableData(Foe)!.MaxHP;
        MowHeroSkillSystem.Instance.AddMowSkill(new() { SkillGroupId = skill, SkillLevel = level });
        for (var frame = 0; frame < Seconds * FramesPerSecond; frame++)
        {
            while (All<MowEnemy>.Running.Count < Foes)
                Call();
            hero.PlayerProp.HP = hero.PlayerProp.MaxHP;
            if (frame / FramesPerSecond % 2 == 0) player.Steer();
            else Stand(hero);
            Engine.StepFrames(1);
        }
        var damage = MowManager.Data.KillMonsterCount.Value * Health + All<MowEnemy>.Running.Sum(static foe => foe.enemyProp.MaxHP - foe.enemyProp.HP);
        MowManager.Instance.EndMowGame();
        Engine.StepFrames(2);
        return (double)damage / Seconds;
    }

    // With a weapon in hand, which turns to the nearest foe.
    private static void Stand(MowPlayer hero)
    {
        hero.Direction = default;
        hero.AutoAiming();
    }

    private static void Call()
    {
        var made = MowManager.Data.GetInstanceFromMonsterId(Foe)!;
        made.Transform.Position = new(MowEnemySpawner.GetRandomPosition(), 0);
        made.GetComponent<MowEnemy>()!.OnInit(wave, MowEnemyType.Soldier);
    }
}
