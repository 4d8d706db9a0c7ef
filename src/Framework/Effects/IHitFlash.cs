namespace GameFramework;

/// <summary>How a figure flashes when it is hit.</summary>
public interface IHitFlash
{
    /// <param name="time">Seconds since the hit.</param>
    /// <returns>How white the figure is, 0 to 1.</returns>
    float GetHittedWhiteByTime(float time);

    bool IsHittedWhiteEnd(float time);
}
