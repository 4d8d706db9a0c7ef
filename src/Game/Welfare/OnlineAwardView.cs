/*
 * Shows the next gift for staying online, with a countdown or, when it is ready, a button.
 * RefreshUI runs when the view is enabled and at each update of the model; in between OnUpdate
 * keeps the time current until all gifts are received. The button plays a video first, and only a
 * watched one sends the claim. The view then changes when the model raises its event.
 */
using Com.Zelk.Protocol;
using Zelk.Controls;
using Zelk.Texts;

namespace GameFramework;

/// <summary>The next gift for staying, and how long it still takes.</summary>
public sealed class OnlineAwardView : BindableBehaviour
{
    private const int ReceiveText = 1130048;
    private const int WaitText = 1130054;

    private Label leftTime = null!;
    private Button receiveBtn = null!;
    private Label receiveBtnText = null!;
    private RewardIcons awardContent = null!;
    private SceneObject onlineLimit = null!;
    private SceneObject leftBg = null!;
    /// <summary>
    /// The number of seconds last written, which spares setting the same text at each update. It
    /// holds the wait for the gift or the rest between videos, whichever ShowTime showed last.
    /// </summary>
    private int curleftTime = -1;

    private static OnlineRewardGameData? Reward => ActivityModel.OnlineRewardGameData;

    public void RefreshUI()
    {
        EnsureCreated();
        // Forgets the last number, so that a text is written even if the time has not changed.
        curleftTime = -1;
        onlineLimit.SetActive(Reward is { AllReceived: true });
        awardContent.Show(Reward?.CurRewardData ?? []);
        ShowTime();
    }

    protected override void OnCreated() => receiveBtn.OnClick.AddListener(OnReceive);

    protected override void OnEnabled()
    {
        ActivityModel.Event_OnlineRewardGameDataUpdate += RefreshUI;
        // Updates are not heard while the view is disabled, so it has to catch up here.
        RefreshUI();
    }

    protected override void OnDisabled() => ActivityModel.Event_OnlineRewardGameDataUpdate -= RefreshUI;

    protected override void OnUpdate()
    {
        if (Reward is { AllReceived: false }) ShowTime();
    }

    private static void OnReceive() => MovieModel.StartMoviePlay(static isWatched =>
    {
        // The reward is read after the video, not before it, as it may have changed meanwhile. The
        // request counts the gift now claimed: with 2 received it sends 3.
        if (isWatched && Reward is { } reward) NetworkSystem.Send(new OnlineGiftWatchReq { ReceiveCount = reward.ReceivedCount + 1 });
    }, source: "OnlineAward");

    private void ShowTime()
    {
        var canReceive = Reward is { AllReceived: false, CanReceived: true };
        receiveBtn.SceneObject.SetActive(canReceive);
        leftBg.SetActive(Reward is { AllReceived: false, CanReceived: false });
        if (canReceive)
        {
            ShowRest();
            return;
        }
        var left = Reward?.GetRemainLeft() ?? 0;
        if (left == curleftTime) return;
        curleftTime = left;
        leftTime.Text = TextSystem.Format(WaitText, TimeUtil.TwoDigits(left / TimerSystem.MinuteOfSecond), TimeUtil.TwoDigits(left % TimerSystem.MinuteOfSecond));
    }

    // Offers that a month card spares the video share a rest.
    private void ShowRest()
    {
        var rest = MovieModel.RestSeconds;
        if (rest == curleftTime) return;
        curleftTime = rest;
        // While a rest runs, the button carries the time left in place of its caption.
        if (rest < 1) TextSystem.SetText(receiveBtnText, ReceiveText);
        else receiveBtnText.Text = TimeUtil.SecondsToHMSTimeText((long)rest, false);
    }
}
