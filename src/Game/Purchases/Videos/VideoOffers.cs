using Com.Zelk.Protocol;
using Zelk.Platform;

namespace GameFramework;

/// <summary>The one way to a rewarded video: plays it, tells the server, and hands its verdict to the screen that offered it.</summary>
public static class VideoOffers
{
    private const long RestMilliseconds = 25_000;
    private const string PopupTimeKey = "MoviePopupTime";

    extension(MovieModel)
    {
        /// <summary>An active super month card spares the player every video.</summary>
        public static bool IsFreeAd => MonthCardModel.IsHasSuperMonthCard;

        /// <summary>The player wants no questions before videos until the next midnight.</summary>
        public static bool NotPopupToday =>
            long.TryParse(Preferences.GetText(LocalSaveSystem.GetAccountKey(PopupTimeKey)), out var end) && end > TimerSystem.TimestampSecond;

        /// <summary>Seconds that offers still rest after a video that was spared; 0 when they don't.</summary>
        public static int RestSeconds
        {
            get
            {
                var rest = MovieModel.timerID > 0 && TimerSystem.GetTimerData(MovieModel.timerID) is { } timer ? (int)timer.RemainTimeToSecond : 0;
                if (rest < 1) MovieModel.timerID = 0;
                return rest;
            }
        }

        public static void SaveMoviePopupTime()
        {
            Preferences.Set(LocalSaveSystem.GetAccountKey(PopupTimeKey), TimerSystem.EndOfDayTimestampSecond.ToString());
            Preferences.Save();
        }

        /// <param name="endCallback">Gets true when the server has accepted the video, and false when there is no reward, for whatever reason.</param>
        /// <param name="gotoCallback">Runs when the player goes to the month card instead.</param>
        /// <param name="isHasTimeInterval">Whether the offer rests a while after each video that was spared.</param>
        /// <param name="source">Names the offer for the server.</param>
        public static void StartMoviePlay(Action<bool>? endCallback, Action? gotoCallback = null, bool isHasTimeInterval = false, string? source = null)
        {
            if (MovieModel.IsFreeAd && isHasTimeInterval && !TryRest()) return;
            var asksFirst = !MovieModel.IsFreeAd && !MovieModel.NotPopupToday && ModuleUnlockSystem.IsModuleUnlocked(ModuleName.SuperMonthCard);
            if (!asksFirst || UISystem.Show<ConfirmAdUI>() is not { } question)
            {
                MovieModel.StartMovieQuickPlay(endCallback, source);
                return;
            }
            question.SetDisplayInfo(() => MovieModel.StartMovieQuickPlay(endCallback, source), gotoCallback);
            question.CancelAdEvent += () => endCallback?.Invoke(false);
        }

        /// <summary>The same without asking first.</summary>
        public static void StartMovieQuickPlay(Action<bool>? endCallback, string? source)
        {
            if (MovieModel.IsFreeAd) Report(endCallback, null);
            else ADSystem.ShowRewardedAd(() => Report(endCallback, source), () => endCallback?.Invoke(false));
        }
    }

    private static bool TryRest()
    {
        if (MovieModel.timerID > 0) return TimerSystem.GetRemainTimeToSecond(MovieModel.timerID) <= 0;
        MovieModel.timerID = TimerSystem.StartTimerWithTimestamp(TimerSystem.TimestampMillisecond + RestMilliseconds, null);
        return true;
    }

    private static void Report(Action<bool>? endCallback, string? source)
    {
        var request = new RecordWatchVideoReq { IsSkip = source == null };
        if (source != null) request.Ori = source;
        NetworkSystem.Send(request, data => endCallback?.Invoke(data.isSucceed));
    }
}
