using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Assets;
using Zelk.Canvases;
using Zelk.Controls;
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

    private readonly DirectoryInfo data = Directory.CreateTempSubdirectory("zelk-play-");

    private readonly Stopwatch waiting = new();
    private readonly Uri address;
    private readonly Action<LogType, string> console = Debug.ConsoleSink;

    protected PlayTest()
    {
        Forget();
        Server = StartServer(0);
        address = Server.Address;
        Start();
    }

    protected LocalServer Server { get; private set; }

    /// <summary>Where the game looks for its server.</summary>
    protected virtual Uri Address => address;

    /// <summary>By which the server tells how long something took.</summary>
    protected virtual TimeProvider ServerClock => TimeProvider.System;

    /// <summary>The tutorial leads new players, who are in the first battle at once.</summary>
    protected virtual bool IsGuided => false;

    /// <summary>Every line that the game has logged.</summary>
    protected List<string> Log { get; } = [];

    public virtual void Dispose()
    {
        Server.Dispose();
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

    /// <summary>How long the game's clock nearly stands still for an answer: on a busy machine it would run far ahead of the server.</summary>
    protected virtual TimeSpan Patience => Server.Switches.StopAnswering ? TimeSpan.Zero : TimeSpan.FromSeconds(4);

    /// <summary>Seconds of the next frame.</summary>
    protected float Pace
    {
        get
        {
            if (!NetworkSystem.IsWaiting && !WebRequestUtil.IsWaiting) waiting.Reset();
            else if (!waiting.IsRunning) waiting.Start();
            return waiting.IsRunning && waiting.Elapsed < Patience ? Frame / 100 : Frame;
        }
    }

    /// <summary>A frame of everybody who plays.</summary>
    protected virtual void Step() => Engine.Step(Pace);

    /// <summary>Plays on until something holds, or fails after a while.</summary>
    /// <param name="pause">Real milliseconds that a frame gives the server.</param>
    protected void Until(string what, Func<bool> holds, int pause = 2)
    {
        for (var waited = 0; waited < 20_000 && !holds(); waited += pause)
        {
            Step();
            Thread.Sleep(pause);
        }
        Assert.False(Find<ConfirmUI>("confirmButton")() is { } answer && IsCovered(answer));
        Assert.True(holds(), $"Waited in vain for {what}. Open: {string.Join(", ", All<BaseUI>.Running.Select(panel => panel.Name))}\n{string.Join('\n', Log.TakeLast(40))}");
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

    protected static void AssertReads(int textID) =>
        Assert.Contains(All<Label>.Running, label => label.Text == TextSystem.GetText(textID));

    protected static bool IsInLobby => UISystem.IsOpen<HomeUI>();

    protected void PlayAsGuest()
    {
        Press<LoginUI>("guestButton");
        // The first login of all compiles the server's half of it, and must not seem to take half a minute.
        Until("the lobby", () => IsInLobby, pause: 10);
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

    private LocalServer StartServer(int port) =>
        LocalServer.Start(new()
        {
            Port = port, DataFolder = Path.Combine(data.FullName, "server"), MapFolder = Path.Combine(BuiltInAssets.Folder, "maps", "rooms"), Seed = 1, AllowsDeveloperCommands = true, TakesPlayMoney = true,
            Announcement = new("News", "The lanterns are lit."), Clock = ServerClock,
        });

    private void Forget()
    {
        Preferences.Save();
        Engine.Reset();
        TableDataSystem.UnloadAllTableData();
        DataFolder.Path = data.FullName;
    }
}
