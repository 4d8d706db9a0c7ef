/*
 * Draws one day of the calendar: its item, its number or the received text, and the marks for its
 * status. Init stores the day and draws both parts. Taps on the button and on the item go through
 * Claim to the handler set by DaliySignPanel.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>A day of the sign-in calendar.</summary>
public sealed class SignAwardCell : ListViewItem
{
    private const int DayText = 1140200;
    private const int ReceivedText = 1140625;

    private Button getRewardButton = null!;
    private Label dayCountText = null!;
    private SceneObject statusCanReceiveObj = null!;
    private SceneObject statusReceivedObj = null!;
    private PropsRewardItem propsRewardItem = null!;
    private DailySignGameData? gameData;

    /// <summary>Answers whether the tap was for the gift; any other shows what it is.</summary>
    public Func<DailySignGameData, bool>? Event_GetReward { get; set; }

    public void Init(DailySignGameData day)
    {
        // Stored first, because SetSignStatus reads the field, while SetPropsData works from its
        // argument.
        gameData = day;
        SetPropsData(day);
        SetSignStatus();
    }

    public void SetPropsData(DailySignGameData day)
    {
        var isReceived = day.ReceiveAwardStatus == ReceiveAwardStatus.Received;
        var gift = day.TableData.ItemID;
        // The item is told only whether it was received. A gift that waits is passed as Init and
        // marked by statusCanReceiveObj instead.
        propsRewardItem.Data = new PropsRewardData(gift.id, gift.count) { status = isReceived ? ReceiveAwardStatus.Received : ReceiveAwardStatus.Init };
        dayCountText.Text = isReceived ? TextSystem.GetText(ReceivedText) : TextSystem.Format(DayText, day.TableData.Day);
    }

    public void SetSignStatus()
    {
        statusReceivedObj.SetActive(gameData?.ReceiveAwardStatus == ReceiveAwardStatus.Received);
        // The first day is signed before the calendar opens.
        statusCanReceiveObj.SetActive(gameData?.ReceiveAwardStatus == ReceiveAwardStatus.CanReceive && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.DailySign));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The item gets the opposite of Claim: true, when the tap was not for the gift, leaves it
        // to show what it is.
        propsRewardItem.Event_OnItemClick += _ => !Claim();
        getRewardButton.OnClick.AddListener(() => Claim());
    }

    private bool Claim() => gameData is { } day && Event_GetReward?.Invoke(day) == true;
}
