/*
 * Shows one kind of equipment and reports a tap through Event_OnItemClick, leaving it to the
 * subscriber what happens then. Until Show has run there is no data and taps are ignored.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A kind of equipment.</summary>
public sealed class GMEquipItem : ListViewItem
{
    private Image qualityImage = null!;
    private Image iconImage = null!;
    private Label nameText = null!;
    private Label idText = null!;
    private Button itemButton = null!;
    private Props_Props? data;

    public event Action<Props_Props>? Event_OnItemClick;

    public void Show(Props_Props row)
    {
        data = row;
        qualityImage.Sprite = SpriteAtlasSystem.GetQualityImage(row.Quality);
        iconImage.Sprite = SpriteAtlasSystem.GetProps(row.ID);
        nameText.Text = TextSystem.GetText(row.NameTextID);
        idText.Text = row.ID.ToString();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The listener reads data at the time of the tap, so a reused row reports what it shows
        // now.
        itemButton.OnClick.AddListener(() =>
        {
            if (data != null) Event_OnItemClick.Raise(data);
        });
    }
}
