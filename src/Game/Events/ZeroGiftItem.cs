/*
 * Draws one gift in its states: for sale, waiting for the refund, refundable and refunded. Init
 * stores the gift and Refresh sets every part from it. While a bought gift waits, OnUpdate
 * rewrites the remaining time, and when that has run out it changes the state locally and raises
 * the selection event so that the listener can redraw.
 */
using Com.Zelk.Protocol;
using Zelk.Canvases;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>One of the gifts whose price comes back, and the time until then.</summary>
public sealed class ZeroGiftItem : BindableBehaviour
{
    private const long MillisecondsPerMinute = 60_000;

    private Button selectButton = null!;
    private SceneObject canGetObj = null!;
    private SceneObject gotObj = null!;
    private SceneObject selectImage = null!;
    private Label propsName = null!;
    private Image costCurrencyImage = null!;
    private Label costCountText = null!;
    private Label refundTime = null!;
    private PropsRewardItem propsRewardItem = null!;

    public event Action<ZeroGiftItem>? Event_OnSelectRewardItem;

    public ZeroGiftGameData? GameData { get; private set; }

    /// <summary>
    /// The table gives the delay in minutes: 90 becomes 5,400,000 ms on top of the purchase time.
    /// The long constant keeps the product from being computed as an int. Without a gift the result
    /// is 0.
    /// </summary>
    private long DueTime => GameData is { } gift ? gift.BuyTimeMs + gift.TableData.Time * MillisecondsPerMinute : 0;

    /// <summary>
    /// Bought, but the refund is not yet claimable.
    /// </summary>
    private bool IsWaiting => GameData is { IsBuy: true, GetAwardStatus: ReceiveAwardStatus.Init };

    public void Init(ZeroGiftGameData gift)
    {
        EnsureCreated();
        GameData = gift;
        Refresh();
    }

    public void Refresh()
    {
        if (GameData is not { TableData: var row } gift) return;
        gotObj.SetActive(gift.GetAwardStatus == ReceiveAwardStatus.Received);
        canGetObj.SetActive(gift.GetAwardStatus == ReceiveAwardStatus.CanReceive);
        costCurrencyImage.SceneObject.SetActive(!gift.IsBuy);
        costCurrencyImage.Sprite = SpriteAtlasSystem.GetProps(row.Expend.id);
        costCountText.SceneObject.SetActive(!gift.IsBuy);
        TextSystem.SetCurrency(costCountText, (Currency)row.Expend.id, row.Expend.count);
        propsRewardItem.Data = gift.ReturnedItemDatas.FirstOrDefault();
        propsName.Text = TextSystem.GetText(row.NameTextID);
        // The label appears only after the purchase, so the fixed text chosen below for an
        // unbought gift is not seen.
        refundTime.SceneObject.SetActive(gift.IsBuy);
        if (IsWaiting) ShowTime();
        else TextSystem.SetText(refundTime, gift.GetAwardStatus == ReceiveAwardStatus.Received ? 1140302 : 1150303);
    }

    public void SetSelected(bool isSelected) => selectImage.SetActive(isSelected);

    protected override void OnCreated() => selectButton.OnClick.AddListener(() => Event_OnSelectRewardItem?.Invoke(this));

    protected override void OnUpdate()
    {
        if (!IsWaiting || !Countdowns.IsDue) return;
        if (DueTime > TimerSystem.TimestampMillisecond)
        {
            ShowTime();
            return;
        }
        // The server says nothing when the time has come.
        GameData!.SetServerData(true, ReceiveAwardStatus.CanReceive, GameData.BuyTimeMs);
        // The new state makes IsWaiting false, so this end of the wait is handled once.
        Refresh();
        // ZeroGiftPanel takes this like a click: it selects this gift and redraws its details and
        // button.
        Event_OnSelectRewardItem?.Invoke(this);
    }

    private void ShowTime() => refundTime.Text = GameDataUtil.GetDownTimeString(DueTime - TimerSystem.TimestampMillisecond, false);
}
