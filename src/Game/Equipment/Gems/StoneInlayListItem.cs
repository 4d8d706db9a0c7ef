using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A socket: its gem with what it gives, or the offer to set one in.</summary>
public sealed class StoneInlayListItem : ListViewItem
{
    private Label stoneName = null!;
    private Label stoneAttr = null!;
    private Button operateButton = null!;
    private Button inlayButton = null!;
    private Image image = null!;
    private Image image1 = null!;
    private PropsStoneItem propsStoneItem = null!;
    private SceneObject inlayTrans = null!;
    private SceneObject noneInlayObj = null!;
    private SceneObject redDot = null!;
    private int gemPosition;

    public event Action<PropsStoneData, int>? Event_OnClickButton;

    public event Action<int>? Event_OnClickInlay;

    /// <summary>The gem in the socket, if any. Shows with the next refresh.</summary>
    public PropsStoneData? Data { get; set; }

    /// <param name="socket">Its place, 0 for the one of soul gems.</param>
    /// <param name="showDot">There is a gem for it in the bag.</param>
    public void Refresh(int socket, bool showDot)
    {
        gemPosition = socket;
        image.SceneObject.SetActive(socket != 0);
        image1.SceneObject.SetActive(socket == 0);
        noneInlayObj.SetActive(Data == null);
        inlayTrans.SetActive(Data != null);
        propsStoneItem.SceneObject.SetActive(Data != null);
        redDot.SetActive(showDot);
        if (Data is not { } gem) return;
        propsStoneItem.Data = gem;
        propsStoneItem.SetCountVisible(false);
        propsStoneItem.SetLevelVisible(false);
        (stoneName.Text, stoneName.Color) = (gem.Name, AttributeText.Readable(gem.QualityColor));
        stoneAttr.Text = GemText.Of(gem);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        operateButton.OnClick.AddListener(() =>
        {
            if (Data is { } gem) Event_OnClickButton?.Invoke(gem, gemPosition);
        });
        inlayButton.OnClick.AddListener(() => Event_OnClickInlay.Raise(gemPosition));
    }
}
