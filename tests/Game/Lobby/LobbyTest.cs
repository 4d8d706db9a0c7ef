/*
 * Sets up a lobby without a server and gives derived tests the means to act in it. The constructor
 * loads assets, tables, texts, clock and UI in that order, since the later steps read from the
 * earlier ones. A test then begins a SamplePlayer, shows a panel and calls Tap, which reports a
 * pointer to InputState and steps the engine instead of calling the button. Ways added by
 * BuildAllWays only note themselves in Opened.
 */
using GameFramework;
using Zelk.Assets;
using Zelk.Canvases;
using Zelk.Inputs;
using Zelk.Objects;
using Zelk.Platform;
using Zelk.Texts;

namespace Zelk.Game.Tests.Lobby;

/// <summary>A lobby with the game's own tables and templates, and a player who taps on what they see.</summary>
public abstract class LobbyTest : GameTest
{
    private static readonly string[] Tables =
    [
        "AdvBoxTableData", "AvatarTableData", "Character_Level", "ConstValueTableData", "GameplaySelectionTableData", "LanguageTableData", "LevelUpSkillTableData",
        "MainStageChapterTableData", "MainStageTableData", "ModuleUnlockTableData", "MonthCardTableData", "Name_Name", "Props_Props", "SkillTableData", "TextTableData",
    ];

    protected LobbyTest()
    {
        AssetSystem.Initialize();
        foreach (var name in Tables)
            Table(name, AssetSystem.Load<TextAsset>(name)!.Text);
        // Tables outside the list are loaded by name when asked for; a name without an asset gives
        // null.
        TextTableMgr.Event_OnLoadOneTableData += static name => AssetSystem.Load<TextAsset>(name)?.Text;
        SettingModel.InitializeLocalData();
        TextSystem.Initialize();
        // A fixed server time keeps everything that is counted from it the same on each run.
        TimerSystem.ResetSeverTimestamp(1_800_000_000_000, 0);
        ModuleUnlockSystem.Initialize();
        PanelOrders.Register();
        UISystem.Initialize(static name => AssetSystem.Load<SceneObject>(name));
        GameNode.TipsDynamicUIContainer = (RectTransform)UISystem.CreateCanvas("Tips", 5000, true).Transform;
    }

    /// <summary>What was opened from the lobby.</summary>
    protected List<LobbyWay> Opened { get; } = [];

    /// <summary>Has screens behind all buttons.</summary>
    protected void BuildAllWays()
    {
        foreach (var way in Enum.GetValues<LobbyWay>())
            LobbyWays.Add(way, () => Opened.Add(way));
    }

    /// <summary>Presses the middle of something that shows, as a finger would, and lets it go.</summary>
    protected static void Tap(string name)
    {
        // Find passes over inactive objects, so tapping a hidden button throws instead of quietly
        // doing nothing.
        var place = Find(UISystem.UIRoot, name) as RectTransform ?? throw new ArgumentException($"There is no {name} to tap on");
        // The centre is local to the rectangle and goes through world space to screen space, where
        // the pointer is reported.
        var middle = place.ToWorldPoint(new(place.Rect.Center, 0));
        // Press and release each get a frame of their own, so the engine sees both.
        foreach (var isDown in (bool[])[true, false])
        {
            InputState.BeginFrame();
            InputState.Report(new(PointerData.Mouse, CanvasSpace.ToScreen(new(middle.X, middle.Y)), isDown));
            Engine.StepFrames(1);
        }
        InputState.BeginFrame();
    }

    protected static string TextOf(string panel, string label) => Find(Find(UISystem.UIRoot, panel)!, label)!.SceneObject.GetComponent<Label>()!.Text;

    protected static bool IsShown(string name) => Find(UISystem.UIRoot, name) != null;

    private static Transform? Find(Transform from, string name)
    {
        // An inactive object ends the search of its whole branch. Otherwise the search goes depth
        // first in child order, so of several objects with one name the first is taken.
        if (!from.SceneObject.IsActiveInTree) return null;
        if (from.SceneObject.Name == name) return from;
        foreach (var child in from.Children)
            if (Find(child, name) is { } found)
                return found;
        return null;
    }
}
