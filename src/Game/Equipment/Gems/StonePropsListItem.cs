/*
 * Draws one gem of the picker and passes on its click. Setting Data is the whole refresh, as the
 * setter draws at once; StoneListPanel does so for each row it fills.
 */
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A gem from the bag that can be set in.</summary>
public sealed class StonePropsListItem : ListViewItem
{
    private Label stoneName = null!;
    private Label stoneAttr = null!;
    private Button operateButton = null!;
    private PropsStoneItem propsStoneItem = null!;

    public event Action<PropsBagData>? Event_OnClickButton;

    public PropsBagData? Data
    {
        get;
        set
        {
            field = value;
            // Null is stored but draws nothing: the old texts stay, and the button no longer
            // raises the event.
            if (value == null) return;
            propsStoneItem.Data = new PropsStoneData(value.id, value.count);
            propsStoneItem.SetLevelVisible(false);
            (stoneName.Text, stoneName.Color) = (value.Name, AttributeText.Readable(value.QualityColor));
            stoneAttr.Text = GemText.Of(value);
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        operateButton.OnClick.AddListener(() =>
        {
            if (Data is { } gem) Event_OnClickButton.Raise(gem);
        });
    }
}
