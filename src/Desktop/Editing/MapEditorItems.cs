/*
 * Shows one table row as a clickable palette entry. Setting Data rewrites the label through
 * TextOf, and a click reaches OnItemButtonClick, which the two concrete rows turn into an event
 * that carries the row itself. The listener can so read the Data that the row holds at that
 * moment.
 */
using GameFramework;
using Zelk.Controls;
using Zelk.Tables;
using Zelk.Texts;

namespace Zelk.Desktop.Editing;

/// <summary>A row of a palette.</summary>
public abstract class MapEditorItem<TData> : ListViewItem where TData : class
{
    private Button itemButton = null!;
    private Label idText = null!;

    public TData? Data
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>
    /// Without data the label is emptied, so TextOf never gets null.
    /// </summary>
    public void Refresh() => idText.Text = Data == null ? "" : TextOf(Data);

    protected abstract string TextOf(TData data);

    protected abstract void OnItemButtonClick();

    /// <summary>
    /// Subclasses that override this must call it, or their button does nothing.
    /// </summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        itemButton.OnClick.AddListener(OnItemButtonClick);
    }
}

public sealed class MapEditorUnitEntityItem : MapEditorItem<UnitTableData>
{
    public event Action<MapEditorUnitEntityItem>? Event_OnClick;

    /// <summary>
    /// An elite unit with ID 12 reads "12 精英", any other just "12".
    /// </summary>
    protected override string TextOf(UnitTableData data) => data.TypeID == (int)EntityType.Elite ? data.ID + " 精英" : $"{data.ID}";

    protected override void OnItemButtonClick() => Event_OnClick?.Invoke(this);
}

public sealed class MapEditorObstacleEntityItem : MapEditorItem<ObstacleTableData>
{
    public event Action<MapEditorObstacleEntityItem>? Event_OnClick;

    protected override string TextOf(ObstacleTableData data) => $"{data.ID}";

    protected override void OnItemButtonClick() => Event_OnClick?.Invoke(this);
}
