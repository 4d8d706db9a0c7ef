using Zelk.Texts;

namespace GameFramework;

/// <summary>The seconds in which a fallen hero can be brought back, as a number and a ring. They pass while the game is paused.</summary>
internal sealed class RebornCountdown(Label text, ImageFillProgressBar ring)
{
    private const int Seconds = 5;

    private float left;
    private int shown;

    /// <summary>It stands still while the player pays.</summary>
    public bool IsRunning { get; set; }

    public void Start()
    {
        (left, IsRunning) = (PopIn.Seconds + Seconds, true);
        Show(Seconds);
    }

    /// <summary>Called each frame.</summary>
    /// <returns>True once, when the time is over.</returns>
    public bool HasEnded()
    {
        if (!IsRunning) return false;
        left -= GameLogic.CountdownDelta;
        ring.SetProgressInstant(Math.Clamp(left / Seconds, 0, 1));
        // It begins once the window stands.
        var seconds = Math.Min((int)MathF.Ceiling(left), Seconds);
        if (seconds == shown) return false;
        if (seconds >= 0) Show(seconds);
        else IsRunning = false;
        return !IsRunning;
    }

    private void Show(int seconds)
    {
        shown = seconds;
        text.SetText($"{seconds}s");
    }
}
