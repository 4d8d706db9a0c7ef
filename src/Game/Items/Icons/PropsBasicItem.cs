using Zelk.Canvases;
using Zelk.Controls;

namespace GameFramework;

/// <summary>An item's picture in the frame of its quality. A tap explains the item, unless a screen has other plans.</summary>
public class PropsBasicItem : ListViewItem
{
    private Image qualityImage = null!;
    private Image iconImage = null!;
    private Button itemButton = null!;
    private PropsBasicData? data;

    /// <returns>Whether the tap may go on and explain the item; of several answers the last one counts.</returns>
    public delegate bool ClickFilter(PropsBasicItem item);

    public event ClickFilter? Event_OnItemClick;

    /// <summary>A tap explains nothing.</summary>
    public bool IgnoreSmallTips { get; set; }

    /// <summary>The item it shows. Without one the last pictures stay.</summary>
    public PropsBasicData? Data
    {
        get => data;
        set
        {
            if (data == value) return;
            Show(value);
        }
    }

    protected Image IconImage => iconImage;

    protected Button ItemButton => itemButton;

    public virtual void Refresh()
    {
        if (data != null) ResetQualityImage(data.Quality);
    }

    /// <summary>Shows the item in the frame of another quality.</summary>
    public void ResetQualityImage(int quality)
    {
        qualityImage.Sprite = SpriteAtlasSystem.GetQualityImage(quality);
        iconImage.Sprite = data?.ItemSprite;
    }

    public void SetButtonEnabled(bool enabled) => itemButton.Enabled = enabled;

    public void SetTransSize(Vector2 size) => Rectangle.Size = size;

    /// <summary>Takes a record, the one it has already included.</summary>
    protected void Show(PropsBasicData? value)
    {
        data = value;
        if (value != null) Refresh();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        itemButton.OnClick.AddListener(OnClick);
    }

    private void OnClick()
    {
        var explains = Event_OnItemClick?.Invoke(this) ?? true;
        if (!explains || IgnoreSmallTips || data == null) return;
        var (container, id) = (GameNode.TipsDynamicUIContainer, data.id);
        if (data.BagTabType == BagTabType.Pieces) MagicChipTips.GetOne(container).ShowProps(id, Rectangle);
        else if (data.PropType == ItemType.Equip) SmallEquipPropsTips.GetOne(container).Show(id);
        else if (data.PropType == ItemType.SelectBox) SelectBoxTips.GetOne(container).ShowProps(id, Rectangle);
        else if (data is { PropType: ItemType.Box, PropsTableData.DropID: > 0 }) SmallPropsListTips.GetOne(container).ShowProps(id);
        else SmallPropsTips.GetOne(container).ShowProps(id, Rectangle);
    }
}
