using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Assets;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Frames;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Server;
using Zelk.Tables;
using Zelk.Templates;
using Zelk.Texts;
using Stopwatch = System.Diagnostics.Stopwatch;

namespace Zelk.Client.Tests;

/// <summary>The whole game, played by a test against a local server of its own.</summary>
public abstract class PlayTest : IDisposable
{
    // As long as frames get: tests wait for minutes of silence.
    private const float Frame = 0.1f;

    // Whoever waits in vain has given both machine and game enough time.
    private const int FewestFrames = 5_000;
    private static readonly TimeSpan shortestWait = TimeSpan.FromSeconds(20);

    private readonly DirectoryInfo data = Directory.CreateTempSubdirectory("zelk-play-");

    private readonly Uri address;
    private readonly Action<LogType, string> console = Debug.ConsoleSink;

    protected PlayTest()
    {
        Forget();
        // The server goes on while the game starts anew.
        TableDataSystem.Event_OnLoadOneTableData += LoadForServer;
        Server = StartServer(0);
        address = Server.Address;
        Start();
    }

    protected LocalServer Server { get; private set; }

    /// <summary>Where the game looks for its server.</summary>
    protected virtual Uri Address => address;

    /// <summary>Of the server and the game.</summary>
    protected virtual TimeProvider ServerClock { get; } = new PlayedClock();

    /// <summary>The tutorial leads new players, who are in the first battle at once.</summary>
    protected virtual bool IsGuided => false;

    /// <summary>Every line that the game has logged.</summary>
    protected List<string> Log { get; } = [];

    public virtual void Dispose()
    {
        Server.Dispose();
        TableDataSystem.Event_OnLoadOneTableData -= LoadForServer;
        Forget();
        Debug.ConsoleSink = console;
        data.Delete(recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>Starts the program, or starts it again.</summary>
    protected void Start()
    {
        Forget();
        LoginService.Address = Address.ToString().TrimEnd('/');
        Scenes.Load("Boot");
        Engine.Step(Frame);
        TimerSystem.MonotonicMilliseconds = () => ServerClock.GetUtcNow().ToUnixTimeMilliseconds();
        // The models light what they know, whether or not a screen shows it yet.
        RedDotManager.IsServed = static _ => true;
        for (var i = 0; i < 50 && GuideSystem.Stage == null; i++)
            Engine.Step(Frame);
        if (!IsGuided) GuideSystem.Stage = null;
        Debug.SetLogOutputEnable(false);
        Debug.ConsoleSink = (_, line) => Log.Add(line);
    }

    protected void StopServer() => Server.Dispose();

    /// <summary>On the same port, with what was kept.</summary>
    protected void StartServerAgain() => Server = StartServer(address.Port);

    /// <summary>Whether an answer is on its way, and not lost.</summary>
    protected virtual bool IsAnswerComing => Pace.IsAnswerComing(isSilent: Server.Switches.StopAnswering);

    /// <summary>A frame of everybody who plays.</summary>
    protected virtual void Step() => Pace.Step(Frame, IsAnswerComing);

    /// <summary>Plays on until something holds, or fails after a while.</summary>
    protected void Until(string what, Func<bool> holds)
    {
        var begun = Stopwatch.GetTimestamp();
        for (var frames = 0; !holds() && (frames < FewestFrames || Stopwatch.GetElapsedTime(begun) < shortestWait); frames++)
            Step();
        Assert.False(Find<ConfirmUI>("confirmButton")() is { } answer && IsCovered(answer) && !IsAsking);
        Assert.True(holds(), $"Waited in vain for {what}. Open: {string.Join(", ", All<BaseUI>.Running.Select(panel => panel.Name))}\n{string.Join('\n', Log.TakeLast(40))}");
    }

    /// <summary>Plays on for some seconds of the game.</summary>
    protected void Pass(float seconds)
    {
        var end = Clock.UnscaledTime + seconds;
        Until($"{seconds} seconds", () => Clock.UnscaledTime >= end);
    }

    protected void Press<T>(string button) where T : BaseUI
    {
        var found = Find<T>(button);
        Until($"{button} of {typeof(T).Name}", () => found() is { IsInteractable: true });
        found()!.OnClick.Invoke();
    }

    protected static Func<Button?> Find<T>(string button) where T : BaseUI => () =>
        UISystem.IsOpen<T>() && TransformUtil.RecursiveFindChild(UISystem.Get<T>()!.Transform, button) is { SceneObject.IsActiveInTree: true } found
            ? found.GetComponent<Button>()
            : null;

    /// <summary>What lies above a button hides it from the player's finger.</summary>
    protected static bool IsCovered(Button button) =>
        CanvasSystem.FindHit(CanvasSpace.ToScreen(CanvasSpace.BoundsOf((RectTransform)button.Transform).Center)) is { } hit
        && hit.Transform != button.Transform && !hit.Transform.IsBelow(button.Transform);

    /// <summary>While something is asked of the server the whole screen takes no taps, and soon does again.</summary>
    private static bool IsAsking =>
        UISystem.Get<NetworkRequestingUI>() is { } asking && CanvasSystem.FindHit(Display.PixelSize / 2)?.Transform.IsBelow(asking.Transform) == true;

    protected static void AssertReads(int textID) =>
        Assert.Contains(All<Label>.Running, label => label.Text == TextSystem.GetText(textID));

    protected static bool IsInLobby => UISystem.IsOpen<HomeUI>();

    protected void PlayAsGuest()
    {
        Press<LoginUI>("guestButton");
        Until("the lobby", static () => IsInLobby);
    }

    /// <summary>Starts the program again, as after a crash, and goes on with the account that it knows.</summary>
    protected void StartAgain()
    {
        Start();
        Press<AnnouncementUI>("closeButton");
        Press<LoginUI>("startGameButton");
        Until("the lobby again", static () => IsInLobby);
    }

    /// <summary>Closes the popups that tell of new levels, features and skills. The lobby begins with them when it is shown: after a start, a battle or another tab.</summary>
    /// <returns>How many there were.</returns>
    protected int HearNews()
    {
        var heard = 0;
        Until("the end of the news", () =>
        {
            var button = Find<PlayerLevelUpUI>("closeButton")() ?? Find<ModuleUnlockUI>("closeButton")() ?? Find<UnlockSkillUI>("mask")() ?? Find<DifficultyUnlockUI>("closeButton")();
            if (button == null) return !LobbyPopups.IsAnyWaiting;
            button.OnClick.Invoke();
            heard++;
            return false;
        });
        return heard;
    }

    /// <summary>Has the game server refuse every sign-in until the player is asked what to do.</summary>
    protected void RefuseUntilAsked(Action signIn)
    {
        signIn();
        Until("a question", () =>
        {
            Server.Switches.RefuseNext(GameProtocolNumber.CmdLoginReq, ErrorCode.UserNoLogin);
            return UISystem.IsOpen<ConfirmUI>();
        });
    }

    /// <summary>Has the server do what a player would have to earn.</summary>
    protected void Earn(string command)
    {
        var isDone = false;
        NetworkSystem.Send(new GMCommandReq { Command = command }, _ => isDone = true);
        Until(command, () => isDone);
    }

    private LocalServer StartServer(int port)
    {
        var folder = data.CreateSubdirectory("server").FullName;
        File.WriteAllText(Path.Combine(folder, "news.json"), """{"EN": {"title": "News", "content": "The lanterns are lit."}}""");
        return LocalServer.Start(new()
        {
            Port = port, DataFolder = folder, MapFolder = Path.Combine(BuiltInAssets.Folder, "maps", "rooms"), Seed = 1, AllowsDeveloperCommands = true, TakesPlayMoney = true,
            Clock = ServerClock,
        });
    }

    private static string? LoadForServer(string table) => BuiltInAssets.Load<TextAsset>("tables/" + table)?.Text;

    private void Forget()
    {
        Engine.Reset();
        TableDataSystem.UnloadAllTableData();
        DataFolder.Path = data.FullName;
    }
}
