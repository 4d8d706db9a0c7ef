using GameFramework;
using Zelk.Desktop.Looking;
using Zelk.Desktop.Playing;
using Zelk.Frames;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Templates;
using Timer = GameFramework.Timer;

namespace Zelk.Duel;

/// <summary>Where heroes fight one after the other, without a window and as fast as the machine goes.</summary>
internal sealed class Arena
{
    private const float Frame = 1 / 30f;
    private const float MostSeconds = 400;

    // Who is hit often tells sooner what protects.
    private const float LapseOfStanding = 9;
    private const float LapseOfRunning = 1;

    public Arena()
    {
        // Whatever waits from here on goes on in this thread.
        MainThread.Claim();
        Debug.SetLogOutputEnable(false);
        Debug.ConsoleSink = static (_, _) => { };
        Services.Start();
        TimerSystem.MonotonicMilliseconds = static () => (long)(Clock.UnscaledTime * 1000);
        TimerSystem.ResetSeverTimestamp(1, 0);
        AssetSystem.Load<SceneObject>("CameraRig")!.Clone();
        AssetSystem.Load<SceneObject>("RoomTileMap")!.Clone().Name = "RoomTileMap";
    }

    public Outcome Fight(Build build, string room, int seed)
    {
        Chance.Seed(seed);
        build.Equip();
        var place = new Room(1, 0, room);
        BattleManager.BattleHandler = new Rules(place);
        BattleManager.Init(BattleMode.None);
        BattleManager.BattleModeData = new OneRoom(place);
        var entry = BattleManager.SwitchMode();
        while (!entry.IsCompleted) Step();
        var hero = BattleManager.HeroEntity!;
        foreach (var skill in build.Skills) hero.AddSkill(skill);
        var outcome = Fight(hero, build.HealthIn(seed), build.Runs);
        BattleManager.DeInit();
        Step();
        return outcome;
    }

    // The hero's health stays as it is, so that whoever is healed or hits harder when hurt gets the good of it all the time.
    private static Outcome Fight(EntityHero hero, float health, bool runs)
    {
        var player = new Fighter(new(), Habits.Diligent with { LongestLapse = runs ? LapseOfRunning : LapseOfStanding });
        var (seconds, harm) = (0f, 0d);
        hero.entityData.InitHP(HealthOf(hero, health));
        while (!BattleManager.RoomGenerate.CheckIfNoEnemyInRoom(false) && seconds < MostSeconds)
        {
            InputState.BeginFrame();
            player.Fight();
            Step();
            seconds += Frame;
            var missing = HealthOf(hero, health) - hero.entityData.CurrentHP;
            if (missing == 0) continue;
            harm += (double)missing / hero.entityData.MaxHP;
            hero.entityData.InitHP(HealthOf(hero, health));
        }
        return new(seconds, harm);
    }

    private static long HealthOf(EntityHero hero, float part) => (long)(hero.entityData.MaxHP * part);

    private static void Step()
    {
        Engine.Step(Frame);
        TimerSystem.Update();
        Timer.Update();
    }

    private sealed class Rules(Room room) : EndlessBattle
    {
        public override Room GetStartRoom(int stageId) => room;
    }
}
