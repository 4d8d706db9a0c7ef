/*
 * Wraps a count item in a list row that can be marked and tapped. Setting Data hides or fills the
 * row; a tap only raises the event, and the mark changes through SetSelected.
 */
using Zelk.Controls;

namespace GameFramework;

/// <summary>An item that can be picked.</summary>
public class SelectPropsItem : ListViewItem
{
    private SceneObject selectFlag = null!;
    private PropsCountItem propsCountItem = null!;
    private Button onClickButton = null!;
    private PropsCountData? data;

    public event Action<SelectPropsItem>? Event_OnClickProps;

    public PropsCountItem PropsCountItem => propsCountItem;

    /// <summary>Without a record it is hidden.</summary>
    public PropsCountData? Data
    {
        get => data;
        set
        {
            data = value;
            SceneObject.SetActive(value != null);
            if (value == null) return;
            // Drops the mark left by the record shown before; setting the same record again clears
            // it too.
            SetSelected(false);
            propsCountItem.Data = value;
        }
    }

    public void SetSelected(bool selected) => selectFlag.SetActive(selected);

    protected override void OnStarted() => onClickButton.OnClick.AddListener(() => Event_OnClickProps.Raise(this));
}
