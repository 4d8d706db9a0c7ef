/*
 * Builds a whole battle for each test and lets the test drive its time. The constructor fills the
 * tables, catches logged errors, prepares assets, UI and timers, seeds the dice, and puts a hero
 * into a room. After that nothing moves by itself: Run and RunUntil step the engine in frames of
 * 1/60 second, and Load does so while a stage's rooms are being read. Derived tests add monsters
 * with Monster and look at Rules and Faults afterwards.
 */
using System.Numerics;
using Com.Zelk.Protocol;
using Common.Util;
using GameFramework;
using Zelk.Maths;
using Zelk.Objects;
using Zelk.Templates;
using Room = GameFramework.Room;

namespace Zelk.Battle.Tests;

/// <summary>A hero in an empty room, with the shipped tables and templates. Monsters come as the test calls them.</summary>
public abstract class BattleTest : GameTest
{
    private const float Frame = 1 / 60f;
    private const int MostWaits = 30_000;

    /// <summary>
    /// Static, so the files are read once and the same texts serve each test's constructor.
    /// </summary>
    private static readonly Dictionary<string, string> shipped = ReadTables();

    private readonly List<string> faults = [];

    protected BattleTest()
    {
        foreach (var (name, rows) in shipped)
            Table(name, rows);
        // Both sinks write to one list. An error doesn't fail a test by itself: the test has to
        // look at Faults.
        EngineLog.ErrorSink = (message, exception) => faults.Add(exception == null ? message : $"{message}: {exception}");
        Debug.ConsoleSink = (type, text) =>
        {
            if (type == LogType.Error) faults.Add(text);
        };
        AssetSystem.Initialize();
        UISystem.Initialize(static name => AssetSystem.Load<SceneObject>(name));
        GameNode.BattleDynamicUIContainer = (RectTransform)UISystem.CreateCanvas("DynamicUIContainer", 1001, takesInput: false).Transform;
        AssetSystem.Load<SceneObject>("RoomTileMap")!.Clone();
        // Effects return by the server's clock.
        TimerSystem.MonotonicMilliseconds = static () => (long)(Clock.UnscaledTime * 1000);
        TimerSystem.ResetSeverTimestamp(1, 0);
        // A fixed seed gives each test the same run of chances, whichever test ran before.
        Chance.Seed(1);
        HeroModel.Init(new HeroInfoNotify { CurHeroId = 1006, Hero = { new Hero { Id = 1006, Lv = 1 } } });
        BagModel.Initialize(new PropsPack { Equipments = { new ItemEquip { Id = 1, ItemId = 1010101, Count = 1, State = 1, Level = 1 } } });
        BattleManager.BattleHandler = Rules;
        BattleManager.Init(GameFramework.BattleMode.None);
        BattleManager.RoomGenerate.EnterRoom(new Room(1));
        // The hero holds fire unless a test sets this back to false.
        Hero.attackCtrl.Disabled = true;
        Updater.AddUpdate("Timers", static _ => TimerSystem.Update(), ignoreTimeScale: true);
    }

    protected static EntityHero Hero => BattleManager.HeroEntity!;

    protected SampleRules Rules { get; } = new();

    /// <summary>What was logged as an error.</summary>
    protected IReadOnlyList<string> Faults => faults;

    protected static EntityMonsterBase Monster(int unit, float x, float z) =>
        (EntityMonsterBase)MapCreator.CreateUnitEntity(unit, new(x, 0, z), isDivide: false, isSummoned: false)!;

    /// <summary>Builds the walls of a stage's rooms.</summary>
    protected static void Load(int stage)
    {
        // The steps are tiny, so that waiting hardly moves the game: 30,000 steps of 1/60,000
        // second make half a second of game time at most, while the sleeps give the loading
        // threads room.
        BattleManager.BattleModeData = new SampleStage(stage);
        var scenes = MapCreator.Init();
        // Other threads read them, whatever else the machine has to do.
        for (var i = 0; i < MostWaits && !scenes.IsCompleted; i++)
        {
            Engine.Step(Frame / 1000);
            Thread.Sleep(1);
        }
        Assert.True(scenes.IsCompleted);
    }

    protected static void Run(float seconds, Action? eachFrame = null)
    {
        // Rounded, because the division may fall just beside a whole number: 0.1 seconds make 6
        // steps. The action sees the state after its step.
        for (var i = MathF.Round(seconds / Frame); i > 0; i--)
        {
            Engine.Step(Frame);
            eachFrame?.Invoke();
        }
    }

    /// <summary>Runs until something holds.</summary>
    /// <returns>False when it didn't in time.</returns>
    protected static bool RunUntil(Func<bool> holds, float seconds)
    {
        // The condition is asked before each step, so one that holds already costs no frame. It is
        // asked once more at the end and must not change anything by being asked.
        for (var left = seconds; left > 0 && !holds(); left -= Frame)
            Engine.Step(Frame);
        return holds();
    }

    protected static float Distance(EntityBase a, EntityBase b) => Vector3.Distance(a.Position with { Y = 0 }, b.Position with { Y = 0 });

    private static Dictionary<string, string> ReadTables()
    {
        // Climbs from the folder of the binaries to the nearest one above that holds
        // content/tables. Each table is then keyed by its file name without the extension.
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder!.FullName, "content", "tables"))) folder = folder.Parent;
        return Directory.GetFiles(Path.Combine(folder.FullName, "content", "tables"), "*.json").ToDictionary(file => Path.GetFileNameWithoutExtension(file)!, File.ReadAllText);
    }
}
