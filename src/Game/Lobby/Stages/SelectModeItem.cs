/*
 * Shows one game mode as a list row and passes taps on to its listeners. Init stores the data and
 * calls Refresh, which sets the mask, the lock, the cup hint and the unlock flag from ItemStatus.
 * Disabling the row empties it until the next Init.
 */
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Graphics;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A game mode to choose, with what it still asks for while it is closed.</summary>
public sealed class SelectModeItem : ListViewItem
{
    private const int ClosedText = 1000419;

    private Button detailButton = null!;
    private Label modeText = null!;
    private Label cupValueText = null!;
    private SceneObject lockObj = null!;
    private SceneObject cupObj = null!;
    private Image mask = null!;
    private Image bg = null!;
    private bool isInit;
    /// <summary>
    /// As of the last Refresh: after a change of status, a tap follows the old value until Refresh
    /// runs again.
    /// </summary>
    private bool unlock;

    public event Action<GamePlayItem>? ItemClickEvent;

    public event Action<GamePlayItem>? DetailClickEvent;

    public GamePlayItem? Data { get; private set; }

    public void Init(GamePlayItem data)
    {
        // The row can be given new data by a further Init; hooking the buttons again would raise
        // each event twice for one tap.
        if (!isInit)
        {
            isInit = true;
            GetComponent<Button>()?.OnClick.AddListener(OnButtonClick);
            detailButton.OnClick.AddListener(OnDetailClick);
        }
        Data = data;
        Refresh();
    }

    public void Refresh()
    {
        if (Data is not { } data) return;
        var row = data.TableData;
        unlock = data.ItemStatus == GamePlayItem.Status.Unlock;
        mask.SceneObject.SetActive(!unlock);
        modeText.Text = TextSystem.GetText(row.Name);
        cupObj.SetActive(data.ItemStatus == GamePlayItem.Status.ShowCup);
        lockObj.SetActive(data.ItemStatus == GamePlayItem.Status.Lock);
        cupValueText.Text = TextSystem.Format(1010056, row.Unlock, SelectModeUI.CupIcon);
        // Without a picture the row keeps the sprites it had; texts and lock are already set by
        // then.
        if (row.Pic == null || AssetSystem.Load<Sprite>(row.Pic) is not { } picture) return;
        bg.Sprite = mask.Sprite = picture;
        bg.SetNativeSize();
        mask.SetNativeSize();
    }

    public void OnButtonClick()
    {
        if (Data is not { } data) return;
        if (unlock) ItemClickEvent.Raise(data);
        // What opens with cups says so by itself.
        else if (data.ItemStatus == GamePlayItem.Status.Lock) TipsUIManager.ShowByTextID(ClosedText);
    }

    public void OnDetailClick()
    {
        if (Data != null) DetailClickEvent.Raise(Data);
    }

    /// <summary>
    /// With Data null, Refresh and both click handlers return at once. isInit stays true, because
    /// the listeners stay on the buttons.
    /// </summary>
    protected override void OnDisabled() => (Data, unlock) = (null, false);
}
