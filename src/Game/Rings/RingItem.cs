/*
 * Paints one ring of a list and passes a tap on to whoever listens to Item_Event_OnItemClick.
 * Setting Data repaints the item, and the selection mark is switched apart from that by
 * SetSelected.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A ring to choose from a list, on the ground of its people.</summary>
public sealed class RingItem : ListViewItem
{
    private Button selectButton = null!;
    private Label belongText = null!;
    private Image qualityImage = null!;
    private Image ringIcon = null!;
    private Image genieBGImage = null!;
    private Image vevozBGImage = null!;
    private Image peopleBGImage = null!;
    private Image selectedTip = null!;
    private MagicRingGameData? data;

    public event Action<RingItem>? Item_Event_OnItemClick;

    public MagicRingGameData? Data
    {
        get => data;
        set
        {
            // An equal value is skipped, so a change inside the ring already held shows only after
            // a direct call of Refresh.
            if (data == value) return;
            data = value;
            Refresh();
        }
    }

    public void Refresh()
    {
        // Setting null leaves the pictures of the ring before.
        if (data == null) return;
        qualityImage.Sprite = SpriteAtlasSystem.GetQualityImage(data.BasicTableData.Quality);
        ringIcon.Sprite = SpriteAtlasSystem.GetMagicRing(data.ID);
        belongText.Text = data.BelongName;
        // One ground at most is on; a ring of another BelongType has none of the three.
        genieBGImage.Enabled = data.BelongType == BelongType.Genius;
        vevozBGImage.Enabled = data.BelongType == BelongType.Vevoz;
        peopleBGImage.Enabled = data.BelongType == BelongType.People;
    }

    public void SetSelected(bool selected) => selectedTip.Enabled = selected;

    protected override void OnCreated()
    {
        base.OnCreated();
        selectButton.OnClick.AddListener(() => Item_Event_OnItemClick.Raise(this));
    }
}
