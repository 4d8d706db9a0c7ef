namespace GameFramework;

/// <summary>On a computer a short break stands in for the video.</summary>
public sealed class DesktopAdService : IAdService
{
    public void Load(string unit, Action<IRewardedVideo?, string> callback) => MainThread.Post(() => callback(new Break(), ""));

    private sealed class Break : IRewardedVideo
    {
        public bool CanShow => true;

        public void Show(Action onReward, Action<string?> onEnd) =>
            UISystem.Show<VideoBreakUI>()?.Begin(onReward, () => onEnd(null));
    }
}
