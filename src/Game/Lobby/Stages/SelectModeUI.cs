/*
 * Fills a list with the modes on offer and passes the id of the tapped one to whoever listens.
 * Refresh copies the offered modes into a list of its own, and rows are filled from that copy by
 * index. A row's click events are wired once, when the row is created; its mode is set at each
 * refresh of the row. A tap raises the event and then closes the choice.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Lets the player choose the lobby's game mode.</summary>
public sealed class SelectModeUI : BaseUI
{
    /// <summary>Stands for cups inside a text.</summary>
    public const string CupIcon = "<sprite name=\"Z_Icon_Inter_JiangBei\">";

    private readonly List<GamePlayItem> modes = [];
    private Button mask = null!;
    private Button closeButton = null!;
    private Label cupValueText = null!;
    private ListView listView = null!;

    /// <summary>Says the chosen mode. Whoever listens is forgotten when the choice closes.</summary>
    public event Action<int>? SelectModeEvent;

    /// <summary>Whether the mode shows at all, be it locked.</summary>
    public static bool IsOffered(GamePlayItem mode) => mode.Id != GamePlaySystem.MowMode || LobbyWays.Has(LobbyWay.Survival);

    public override void OnCreate()
    {
        mask.OnClick.AddListener(Hide);
        closeButton.OnClick.AddListener(Hide);
        listView.Event_OnCreateScrollViewItem += ListViewOnEvent_OnCreateScrollViewItem;
        listView.Event_OnRefreshScrollViewItem += ListViewOnEvent_OnRefreshScrollViewItem;
    }

    public override void OnShow() => Refresh();

    public override void OnHide() => SelectModeEvent = null;

    public void Refresh()
    {
        // Every showing comes through here, so without clearing the modes would pile up.
        modes.Clear();
        foreach (var mode in GamePlaySystem.GamePlayItems)
            if (IsOffered(mode))
                modes.Add(mode);
        // Needs the filled copy: its count sets the rows, and index 0 means the first offered
        // mode, not the first of GamePlayItems.
        listView.Refresh(modes.Count, false);
        cupValueText.SetText($"{UserInfoModel.Cup}");
    }

    public void Hide() => Close();

    private void ListViewOnEvent_OnCreateScrollViewItem(SceneObject row)
    {
        if (row.GetComponent<SelectModeItem>() is not { } item) return;
        item.ItemClickEvent += OnItemClickEvent;
        item.DetailClickEvent += OnDetailClickEvent;
    }

    private void ListViewOnEvent_OnRefreshScrollViewItem(SceneObject row, int index)
    {
        if (index < modes.Count) row.GetComponent<SelectModeItem>()?.Init(modes[index]);
    }

    private void OnItemClickEvent(GamePlayItem item)
    {
        // Must come before Hide, because OnHide drops the listeners.
        SelectModeEvent.Raise(item.Id);
        Hide();
    }

    private static void OnDetailClickEvent(GamePlayItem item) => UISystem.Show<FunctionTipsUI>()?.Refresh(item.TableData.Name, item.TableData.Des);
}
