/*
 * Shows an item's name and count in a label whose background fits the text, and keeps it over the
 * item. Init fills it in once, and each late update moves it while the item is alive.
 */
using Zelk.Canvases;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The name of an item that lies on the ground.</summary>
public sealed class DropItemName : BindableBehaviour
{
    private const float Margins = 20;

    private Image bgImage = null!;
    private Label nameText = null!;
    private DropItem? dropItem;

    public void Init(DropItem dropItem)
    {
        this.dropItem = dropItem;
        dropItem.dropItemName = this;
        if (dropItem.PropsData is not { data: var item }) return;
        var look = PropsBasicData.BasicDataDict.GetValueOrDefault(item.id);
        // An item without basic data gets white text and only its count.
        nameText.Color = look?.QualityColor ?? Color.White;
        nameText.SetText($"{look?.Name} x{item.count}");
        // Measured after SetText, since the width depends on the new text.
        bgImage.Rect.Size = bgImage.Rect.Size with { X = nameText.PreferredWidth + Margins };
        Follow();
    }

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        if (dropItem.IsAlive()) ((RectTransform)Transform).AnchoredPosition = Utils.World2UIPos(dropItem.namePos.Position);
    }
}
