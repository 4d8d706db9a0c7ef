/*
 * Shows the rewards and the state of one day of a pack, and reports taps. InitCell stores the day,
 * fills the icons that OnCreated found below the content object, then lets UpdateCell set marks,
 * button and text. Whether a tap may claim anything is decided by whoever listens.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>What such a pack holds for one day.</summary>
public sealed class FirstChargeItemCell : ListViewItem
{
    private const int DayText = 1130000;
    private const int ReceivedText = 1130001;
    private const int LockedText = 1130020;
    private const int TomorrowText = 1000423;

    private readonly List<PropsRewardItem> propsItemList = [];
    private SceneObject contentParentObj = null!;
    private SceneObject hadGetObj = null!;
    private SceneObject canGetObj = null!;
    private Label dayText = null!;
    private Label getStatusText = null!;
    private Button getButton = null!;
    private Button cardButton = null!;

    public event Action<FirstChargeItemCell>? Event_OnclickCallback;

    public FirstRechageOneGameData? GameData { get; private set; }

    /// <summary>From 1.</summary>
    public int DayCount { get; private set; }

    /// <param name="gameDataOne">The day.</param>
    /// <param name="dayCount">Its place, from 0.</param>
    public void InitCell(FirstRechageOneGameData gameDataOne, int dayCount)
    {
        (GameData, DayCount) = (gameDataOne, dayCount + 1);
        dayText.Text = TextSystem.Format(DayText, DayCount);
        // The icons are a fixed set, so spare ones are hidden and rewards beyond their number are
        // not shown.
        for (var i = 0; i < propsItemList.Count; i++)
        {
            propsItemList[i].SceneObject.SetActive(i < gameDataOne.PropsRewardDatas.Count);
            if (i >= gameDataOne.PropsRewardDatas.Count) continue;
            var reward = gameDataOne.PropsRewardDatas[i];
            // Only a received day marks its icons; the other states are shown on the cell itself.
            // The status is written into the day's own reward object.
            reward.status = gameDataOne.ReceiveAwardStatus == ReceiveAwardStatus.Received ? ReceiveAwardStatus.Received : ReceiveAwardStatus.Init;
            propsItemList[i].Data = reward;
        }
        UpdateCell(gameDataOne.ReceiveAwardStatus);
    }

    public void UpdateCell(ReceiveAwardStatus status)
    {
        hadGetObj.SetActive(status == ReceiveAwardStatus.Received);
        canGetObj.SetActive(status == ReceiveAwardStatus.CanReceive);
        getButton.SceneObject.SetActive(status == ReceiveAwardStatus.CanReceive);
        // 0 stands for no text. A claimable day also lands in the last case: it reads as
        // tomorrow's only if Next is set, otherwise the label is hidden.
        var text = status switch
        {
            ReceiveAwardStatus.Received => ReceivedText,
            ReceiveAwardStatus.Unlock => LockedText,
            _ => GameData is { Next: true } ? TomorrowText : 0,
        };
        getStatusText.SceneObject.SetActive(text != 0);
        if (text != 0) getStatusText.Text = TextSystem.GetText(text);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Includes inactive icons, since one that starts hidden would otherwise never be filled.
        contentParentObj.GetComponentsInTree(propsItemList, includeInactive: true);
        // Button and card do the same, so a tap on a locked or received day is reported too.
        foreach (var button in (Button[])[getButton, cardButton])
            button.OnClick.AddListener(() => Event_OnclickCallback?.Invoke(this));
    }
}
