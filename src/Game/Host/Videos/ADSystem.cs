/*
 * Loads one rewarded video ahead of time and plays it on request. Initialize starts the first
 * load, LoadedHandler stores the video or tries again, and ShowRewardedAd uses it up and at once
 * loads its successor. The static fields hold the ready video and the state of the load, while
 * what happens during one showing lives in locals that its callbacks share. These callbacks may
 * come in either order, so the reward is paid only when both have come.
 */
using Zelk.Tweens;

namespace GameFramework;

/// <summary>Keeps a rewarded video ready, and gives its reward when its window has closed.</summary>
public static class ADSystem
{
    private const int LoadADFailedRetryMaxCount = 3;
    private const int NothingReadyText = 1000448;
    private const int BrokenOffText = 1000451;

    // The reward may be reported after the window has closed.
    private const float RewardDelay = 0.5f;

    private static readonly Debug logger = new("ADSystem");
    private static IRewardedVideo? rewardedAd;
    private static bool isLoadingAD;
    private static int loadFailedRetryCount;

    /// <summary>
    /// Puts the static state back to its starting values; a new static field that changes at run
    /// time belongs in this list too.
    /// </summary>
    static ADSystem() => Statics.Register(typeof(ADSystem), () =>
        (rewardedAd, isLoadingAD, loadFailedRetryCount, Service, adUnitId) = (null, false, 0, new DesktopAdService(), ""));

    public static IAdService Service { get; set; } = new DesktopAdService();

    /// <summary>A setting of the build.</summary>
    public static string adUnitId { get; set; } = "";

    public static void Initialize() => LoadRewardedAd();

    public static void LoadRewardedAd()
    {
        // One load at a time: a second call while one is running changes nothing.
        if (isLoadingAD) return;
        rewardedAd = null;
        isLoadingAD = true;
        logger.I("开始加载广告：" + adUnitId);
        Service.Load(adUnitId, LoadedHandler);
    }

    /// <summary>Shows the video that is ready.</summary>
    /// <param name="adRewardCallback">Comes only with the reward.</param>
    /// <param name="missedCallback">There was no video, or it ended without the reward.</param>
    public static void ShowRewardedAd(Action? adRewardCallback, Action? missedCallback = null)
    {
        if (rewardedAd is not { CanShow: true } video)
        {
            LoadRewardedAd();
            Miss(NothingReadyText);
            return;
        }
        var wasMuted = SoundSystem.Mute;
        // Reward before close: the close pays. Close before reward: the reward pays when it comes.
        // A failed showing leaves isClosed false, so it pays nothing.
        var (isEarned, isClosed, isRewarded) = (false, false, false);
        SoundSystem.Mute = true;
        logger.I("播放广告前，将游戏静音 muteBeforeAD: " + wasMuted);
        CollectDataSystem.RecordWatchAD();
        HostCallNative.StartWatchAD();
        video.Show(() =>
        {
            isEarned = true;
            Reward();
        }, error =>
        {
            HostCallNative.StopWatchAD();
            // Restores the earlier setting instead of switching sound on, so a game that was muted
            // before stays muted.
            SoundSystem.Mute = wasMuted;
            isClosed = error == null;
            logger.I(isClosed ? "广告窗口关闭，加载下一个广告" : "广告展示失败，加载下一个广告，错误：" + error);
            LoadRewardedAd();
            Reward();
            // A failure is reported at once; a close without reward waits RewardDelay in unscaled
            // time first, so a stopped game clock can't hold it up.
            if (!isClosed) Miss(NothingReadyText);
            else if (!isRewarded) Tweening.After(RewardDelay, () =>
            {
                if (!isRewarded) Miss(BrokenOffText);
            }).Unscaled();
        });

        void Reward()
        {
            if (!isEarned || !isClosed) return;
            (isEarned, isRewarded) = (false, true);
            logger.I("广告播放完成，奖励用户");
            adRewardCallback?.Invoke();
        }

        void Miss(int reason)
        {
            TipsUIManager.ShowByTextID(reason);
            missedCallback?.Invoke();
        }
    }

    private static void LoadedHandler(IRewardedVideo? video, string error)
    {
        // Must be cleared before the retry below, or LoadRewardedAd would return at once.
        isLoadingAD = false;
        if (video != null)
        {
            (rewardedAd, loadFailedRetryCount) = (video, 0);
            logger.I("加载广告结束");
            return;
        }
        logger.E("加载广告失败：" + error);
        // The first try and three retries make four loads; then the count starts afresh and
        // loading rests until LoadRewardedAd is called again.
        if (loadFailedRetryCount >= LoadADFailedRetryMaxCount)
        {
            loadFailedRetryCount = 0;
            logger.I("重试加载广告达到上限，停止加载");
            return;
        }
        // The count goes up inside this message, so without the line the retries would never reach
        // their limit.
        logger.I($"重试加载广告 {loadFailedRetryCount++}/{LoadADFailedRetryMaxCount}");
        LoadRewardedAd();
    }
}
