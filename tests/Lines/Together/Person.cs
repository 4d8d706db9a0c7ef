using Com.Zelk.Protocol;
using GameFramework;
using Zelk.Controls;
using Zelk.Frames;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Templates;
using Zelk.Texts;
using Debug = GameFramework.Debug;

namespace Zelk.Game.Tests.Together;

/// <summary>
/// Somebody at a game of their own, who knows only what is on the screen: what can be pressed, typed and read. Everything goes by texts and
/// numbers, because the other game's types are others.
/// </summary>
public sealed class Person
{
    private const float Frame = 0.1f;

    /// <summary>Sits down at the game that runs already.</summary>
    public Person() { }

    /// <summary>Starts a game that plays on a server.</summary>
    public Person(string folder, string server, Func<long> clock, List<string> log)
    {
        DataFolder.Path = folder;
        LoginService.Address = server;
        Scenes.Load("Boot");
        Engine.Step(Frame);
        TimerSystem.MonotonicMilliseconds = clock;
        RedDotManager.IsServed = static _ => true;
        for (var i = 0; i < 50 && GuideSystem.Stage == null; i++)
            Engine.Step(Frame);
        GuideSystem.Stage = null;
        Debug.SetLogOutputEnable(false);
        Debug.ConsoleSink = (_, line) => log.Add($"The other: {line}");
    }

    public long RoleId => UserInfoModel.RoleID;

    public string Name => UserInfoModel.PlayerBaseInfo?.Name ?? "";

    public bool IsPlaying => UISystem.IsOpen<HomeUI>() && NetworkSystem.IsOpen && !UISystem.IsOpen<ReconnectUI>();

    /// <summary>What was said in the channel on the screen, oldest first.</summary>
    public string[] Heard => [.. ChatModel.MessageList.Where(static message => message.type == ChatMessageType.Text).Select(static message => message.textContent)];

    public void Step() => Pace.Step(Frame, Pace.IsAnswerComing());

    public long Energy => UserInfoModel.ActionPoint;

    public long Has(int item) => GameDataUtil.GetPropsCountByID(item);

    public void Command(string command) => Do(() => NetworkSystem.Send(new GMCommandReq { Command = command }));

    public void GoTo(int feature) => Do(() => GotoTargetFunction.GotoByFunction(feature));

    public void Close(string panel) => Do(() => UISystem.Hide(Find(panel)!));

    public bool IsOpen(string panel) => Find(panel) != null;

    /// <summary>The players of a ranking, best first.</summary>
    public string[] Ranking(int id) => [.. RankModel.Get(id).rankItemDataList.Select(static place => place.rankInfo?.ShowInfo.Name ?? "")];

    /// <summary>The rows of a list in which a text stands.</summary>
    public int CountRows(string panel, string text) => In<ListViewItem>(Find(panel)?.SceneObject).Count(row => StandsIn(row.SceneObject, text));

    /// <summary>Whether a text stands on a panel.</summary>
    public bool Reads(string panel, string text) => Find(panel) is { } shown && In<Label>(shown.SceneObject).Exists(label => label.Text.Contains(text));

    public bool Type(string panel, string field, string text)
    {
        if (Field(panel, field) is not { } place) return false;
        Do(() => place.Text = text);
        return true;
    }

    /// <summary>Presses a button as soon as it is there.</summary>
    /// <param name="beside">What else stands in its row, where a list has several of the name.</param>
    public bool Press(string panel, string button, string beside = "")
    {
        var found = Button(panel, button, beside);
        if (found != null) Do(found.Click);
        return found != null;
    }

    public bool CanPress(string panel, string button, string beside = "") => Button(panel, button, beside) != null;

    /// <summary>Chooses a tab.</summary>
    public bool Choose(string panel, string tab)
    {
        var found = In<ToggleButton>(Find(panel)?.SceneObject).Find(shown => shown.SceneObject.Name == tab);
        if (found != null) Do(() => found.IsOn = true);
        return found != null;
    }

    // In a frame of this game, so that what it awaits goes on there.
    private void Do(Action action)
    {
        MainThread.Post(action);
        Step();
    }

    private static Button? Button(string panel, string name, string beside) =>
        In<Button>(Find(panel)?.SceneObject).Find(shown => shown.IsInteractable && shown.SceneObject.Name == name && StandsBeside(shown, beside));

    private static TextField? Field(string panel, string name) => In<TextField>(Find(panel)?.SceneObject).Find(shown => shown.SceneObject.Name == name);

    private static BaseUI? Find(string panel) => All<BaseUI>.Running.FirstOrDefault(shown => shown.Name == panel);

    private static List<T> In<T>(SceneObject? place) where T : Component
    {
        var found = new List<T>();
        place?.GetComponentsInTree(found);
        return found;
    }

    private static bool StandsBeside(Button button, string text)
    {
        if (text.Length == 0) return true;
        var row = button.SceneObject;
        while (row != null && row.GetComponent<ListViewItem>() == null)
            row = row.Parent;
        return row != null && StandsIn(row, text);
    }

    private static bool StandsIn(SceneObject row, string text) => text.Length == 0 || In<Label>(row).Exists(label => label.Text == text);
}
