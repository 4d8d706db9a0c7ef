/*
 * Lists the gifts and shows the details of the selected one, with a single button that buys it or
 * takes the refund. Init starts the countdown, adds missing rows, hands each its gift and calls
 * ShowSelected. A row's event reaches Select, which changes the index and draws the details again.
 * OnUpdate calls Init once more when the event closes, so that buying is switched off.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Templates;
using Zelk.Texts;

namespace GameFramework;

/// <summary>Gifts whose price comes back: choose one, buy it, and take the price back when its time has come.</summary>
public sealed class ZeroGiftPanel : BindableBehaviour
{
    private const int MinutesOfHour = 60;
    private const int MinutesOfDay = 1440;
    private const int OverText = 1151220;

    private readonly List<ZeroGiftItem> zeroGiftItemList = [];
    private SceneObject zeroGiftParent = null!;
    private ZeroGiftItem zeroGiftItem = null!;
    private Label returnItemTips1 = null!;
    private Label returnItemTips2 = null!;
    private Label returnedItemStatus = null!;
    private Button operateButton = null!;
    private Label operateButtonText = null!;
    private RewardIcons returnedItemParent = null!;
    private Label zeroDownTime = null!;
    private ActivityCountdown countdown = null!;
    /// <summary>
    /// Indexes both the rows and Gifts, and keeps its value through later Init calls.
    /// </summary>
    private int selected;
    private bool isOpen;

    private static IReadOnlyList<ZeroGiftGameData> Gifts => ActivityModel.ZeroGiftGameDatas;

    public void Init()
    {
        EnsureCreated();
        countdown.Start(Gifts.Count > 0 ? Gifts[0].CloseTimeMs : 0);
        // Init after the end sets this to false, which stops OnUpdate from calling it again on the
        // next frame.
        isOpen = !countdown.HasEnded;
        while (zeroGiftItemList.Count < Gifts.Count)
        {
            var row = zeroGiftItem.SceneObject.Clone(zeroGiftParent.Transform);
            row.SetActive(true);
            zeroGiftItemList.Add(row.GetComponent<ZeroGiftItem>()!);
            // Subscribed only where the row is made, so that repeated Init calls do not add a
            // second handler.
            zeroGiftItemList[^1].Event_OnSelectRewardItem += Select;
        }
        for (var i = 0; i < Gifts.Count; i++)
            zeroGiftItemList[i].Init(Gifts[i]);
        ShowSelected();
    }

    protected override void OnCreated()
    {
        countdown = new(zeroDownTime);
        zeroGiftItem.SceneObject.SetActive(false);
        operateButton.OnClick.AddListener(Operate);
    }

    protected override void OnUpdate()
    {
        countdown.Update();
        if (isOpen && countdown.HasEnded) Init();
    }

    private void Select(ZeroGiftItem item)
    {
        selected = zeroGiftItemList.IndexOf(item);
        ShowSelected();
    }

    private void ShowSelected()
    {
        for (var i = 0; i < zeroGiftItemList.Count; i++)
            zeroGiftItemList[i].SetSelected(i == selected);
        // Rows are not removed and the index is kept, so it can lie beyond a shorter or empty gift
        // list.
        if (selected >= Gifts.Count) return;
        var (gift, row) = (Gifts[selected], Gifts[selected].TableData);
        // Before the purchase the icons show what the gift contains, and afterwards what will come
        // back.
        returnedItemParent.Show(gift.IsBuy ? [row.Return] : row.Content);
        // The button and the status text take turns: a gift for sale or with a claimable refund
        // shows the button, and one that waits or is finished shows the text.
        var isOffered = !gift.IsBuy || gift.GetAwardStatus == ReceiveAwardStatus.CanReceive;
        operateButton.SceneObject.SetActive(isOffered);
        // Buying needs an open event and a high enough level; a refund needs neither.
        operateButton.Interactable = gift.IsBuy || (isOpen && UserInfoModel.Level >= row.Level);
        TextSystem.SetText(operateButtonText, gift.IsBuy ? 1150303 : 1150301);
        returnedItemStatus.SceneObject.Parent!.SetActive(!isOffered);
        TextSystem.SetText(returnedItemStatus, gift.GetAwardStatus == ReceiveAwardStatus.Received ? 1150305 : 1150400);
        // The first reason that applies wins: event over, then level too low, then the price and
        // delay. A bought gift skips the first.
        returnItemTips1.Text = !gift.IsBuy && !isOpen ? TextSystem.GetText(OverText)
            : UserInfoModel.Level < row.Level ? TextSystem.Format(1150300, row.Level)
            : TextSystem.Format(1150302, row.Expend.count, DelayText(row.Time));
        returnItemTips2.SetText($"{row.Return.count}");
    }

    /// <summary>
    /// Uses the largest unit that fits and drops the remainder: 1500 minutes give 1 with the day
    /// text, 90 give 1 with the hour text, and 45 stay 45.
    /// </summary>
    private static string DelayText(int minutes)
    {
        var (number, unit) = minutes switch
        {
            >= MinutesOfDay => (minutes / MinutesOfDay, 1000411),
            >= MinutesOfHour => (minutes / MinutesOfHour, 1000412),
            _ => (minutes, 1000413),
        };
        return $"{number}{TextSystem.GetText(unit).TrimEnd()}";
    }

    /// <summary>
    /// Reads the gift anew at the click. Too little of the price item brings a tip and no request.
    /// </summary>
    private void Operate()
    {
        if (selected >= Gifts.Count) return;
        var (gift, row) = (Gifts[selected], Gifts[selected].TableData);
        if (gift.IsBuy)
        {
            if (gift.GetAwardStatus == ReceiveAwardStatus.CanReceive) NetworkSystem.Send(new ZeroGiftBackReq { Id = row.ID }, static data => data.IsGranted());
        }
        else if (!GameDataUtil.CheckPropsIsEnough(row.Expend.id, row.Expend.count))
        {
            TipsUIManager.ShowPropsNotEnoughTips(row.Expend.id);
        }
        else
        {
            NetworkSystem.Send(new ZeroGiftBuyReq { Id = row.ID }, static data => data.IsGranted());
        }
    }
}
