using Com.Zelk.Protocol;
using GameFramework;
using Google.Protobuf;
using Zelk.Assets;
using Zelk.Controls;
using Zelk.Desktop.Playing;
using Zelk.Maths;
using Zelk.Platform;
using Zelk.Server;
using Zelk.Tables;
using Zelk.Templates;

namespace Zelk.Road;

/// <summary>The whole game and its server in one process, played without a window as fast as the machine goes.</summary>
internal sealed class Session : IDisposable
{
    private const float Frame = 1 / 30f;
    private const float MostSeconds = 1800;

    // Most answers come at once; a busy machine may take its time.
    private const int QuickWaits = 100;
    private const int MostWaits = 30_000;

    private readonly string folder;
    private readonly int seed;
    private readonly Habits habits;
    private readonly List<string> log = [];
    private LocalServer server;
    private ScriptedPlayer player;
    private long gold;

    public Session(string folder, int seed, Habits habits, DateTimeOffset? time)
    {
        (this.folder, this.seed, this.habits) = (folder, seed, habits);
        player = new(habits);
        Chance.Seed(seed);
        if (time is { } last) Clock.SetTo(last);
        // The server goes on while the game starts anew: without its tables it would empty the day's shop.
        TableDataSystem.Event_OnLoadOneTableData += LoadForServer;
        server = StartServer();
        LogIn(isNew: time == null);
    }

    public RoadClock Clock { get; } = new();

    public long GoldEarned { get; private set; }

    public long GoldSpent { get; private set; }

    public static bool IsInLobby => UISystem.IsOpen<HomeUI>();

    /// <summary>Starts the program anew and comes back to where the player stopped.</summary>
    /// <param name="isNew">Led by lessons, which the player knows by heart later.</param>
    public void LogIn(bool isNew = false)
    {
        Forget();
        LoginService.Address = server.Address.ToString().TrimEnd('/');
        Scenes.Load("Boot");
        Clock.Step(Frame);
        TimerSystem.MonotonicMilliseconds = () => Clock.Milliseconds;
        for (var i = 0; i < 50 && GuideSystem.Stage == null; i++) Clock.Step(Frame);
        if (!isNew) GuideSystem.Stage = null;
        log.Clear();
        Debug.SetLogOutputEnable(false);
        Debug.ConsoleSink = (_, line) => log.Add(line);
        player = new(habits);
        PlayUntil("the lobby or a battle", static () => IsInLobby || UISystem.IsOpen<BattleUI>());
        CountGold();
    }

    /// <summary>Plays on until something holds.</summary>
    public void PlayUntil(string what, Func<bool> holds, Action? look = null)
    {
        var seconds = 0f;
        while (!holds())
        {
            if ((seconds += Frame) > MostSeconds) throw Fault($"Played in vain for {what}.");
            InputState.BeginFrame();
            player.Play();
            Clock.Step(Frame);
            look?.Invoke();
            // Outside of a fight the game waits for its server.
            if (BattleManager.HeroEntity == null || GameLogic.Paused) Thread.Sleep(1);
        }
    }

    /// <returns>Whether the server granted it.</returns>
    public bool Ask(IMessage request) => Send(request).isSucceed;

    /// <summary>Sends a request and waits for its answer.</summary>
    public NetworkGameData Send(IMessage request)
    {
        NetworkGameData? answer = null;
        NetworkSystem.Send(request, data => answer = data);
        for (var i = 0; answer == null; i++)
        {
            if (i > MostWaits) throw Fault($"No answer to {request}.");
            Clock.Step(Frame / 100);
            Thread.Sleep(i < QuickWaits ? 0 : 1);
        }
        CountGold();
        return answer;
    }

    /// <summary>Turns the lobby's switch to a difficulty.</summary>
    public void Choose(DifficultyLevel difficulty)
    {
        for (var i = 0; i < 3 && MainStageModel.CurrentDifficulty != difficulty; i++)
        {
            Press(UISystem.Get<HomeUI>()!, "stageDiffButton");
            Clock.Step(Frame);
        }
        if (MainStageModel.CurrentDifficulty != difficulty) throw Fault($"{difficulty} can't be chosen.");
    }

    /// <summary>Fights in the hardest open difficulty of a dungeon.</summary>
    /// <returns>Whether it was won.</returns>
    public bool Fight(DungeonModel.ItemData dungeon)
    {
        var won = dungeon.MaxDifficulty;
        UISystem.Show<DungeonUI>()!.SceneObject.GetComponentInTree<DungeonDetailUI>(true)!.Show(dungeon);
        Press(UISystem.Get<DungeonUI>()!, "enterButton");
        for (var i = 0; !UISystem.IsOpen<DungeonBattleUI>(); i++)
        {
            if (i > MostWaits) throw Fault("The dungeon doesn't open.");
            Clock.Step(Frame);
            Thread.Sleep(1);
        }
        PlayUntil("the dungeon's end", static () => UISystem.IsOpen<DungeonSettlementUI>());
        // Its report is on the way before this.
        Ask(new DungeonsUncompletedBattleReq());
        LogIn();
        return DungeonModel.DungeonItems.Find(item => item.Id == dungeon.Id)!.MaxDifficulty > won;
    }

    /// <summary>The player does something else until the hour of play.</summary>
    public void LeaveUntilTomorrow() => Restart(Clock.PassToNextDay);

    /// <summary>Keeps all that there is in another folder, to go on from there.</summary>
    public void SaveTo(string place) => Restart(() => Copy(folder, place));

    public static void Copy(string from, string to)
    {
        if (Directory.Exists(to)) Directory.Delete(to, recursive: true);
        foreach (var file in Directory.EnumerateFiles(from, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    /// <summary>Takes note of what came and went since the last time.</summary>
    public void CountGold()
    {
        var change = UserInfoModel.Gold - gold;
        gold += change;
        if (change > 0) GoldEarned += change;
        else GoldSpent -= change;
    }

    public void Dispose()
    {
        server.Dispose();
        TableDataSystem.Event_OnLoadOneTableData -= LoadForServer;
        Forget();
    }

    private static string? LoadForServer(string table) => BuiltInAssets.Load<TextAsset>("tables/" + table)?.Text;

    private static void Press(BaseUI panel, string button) => TransformUtil.RecursiveFindChild(panel.Transform, button)!.GetComponent<Button>()!.OnClick.Invoke();

    private void Restart(Action meanwhile)
    {
        Preferences.Save();
        server.Dispose();
        meanwhile();
        server = StartServer();
        LogIn();
    }

    private LocalServer StartServer() =>
        LocalServer.Start(new()
        {
            Port = 0, DataFolder = Path.Combine(folder, "server"), MapFolder = Path.Combine(BuiltInAssets.Folder, "maps", "rooms"), Seed = seed,
            HasNeighbours = true, Clock = Clock,
        });

    private RoadException Fault(string what) => new($"{what} {ScriptedPlayer.Describe()}\n{string.Join('\n', log.TakeLast(30))}");

    private void Forget()
    {
        Preferences.Save();
        Engine.Reset();
        TableDataSystem.UnloadAllTableData();
        DataFolder.Path = folder;
    }
}

/// <summary>The road can't be played on: a fault of the game or of its player.</summary>
internal sealed class RoadException(string message) : Exception(message);
