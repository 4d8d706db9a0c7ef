namespace GameFramework;

/// <summary>Where rewarded videos come from. It answers on the main thread.</summary>
public interface IAdService
{
    /// <summary>Loads the next video.</summary>
    /// <param name="unit">The place in the game that it is for.</param>
    /// <param name="callback">Gets the video, or what went wrong.</param>
    void Load(string unit, Action<IRewardedVideo?, string> callback);
}

/// <summary>A video that was loaded and is shown once.</summary>
public interface IRewardedVideo
{
    bool CanShow { get; }

    /// <param name="onReward">The player has seen enough; comes before or after the end.</param>
    /// <param name="onEnd">The window is closed, with what went wrong if the video never showed.</param>
    void Show(Action onReward, Action<string?> onEnd);
}
