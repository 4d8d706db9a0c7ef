using Zelk.Texts;

namespace GameFramework;

/// <summary>Says on a page how long its event still goes on.</summary>
internal sealed class ActivityCountdown(Label label)
{
    private const int LeftText = 1150519;
    private const int OverText = 1151219;

    private long end = -1;

    /// <summary>Nothing more can be bought; what was earned can still be claimed.</summary>
    public bool HasEnded => end <= TimerSystem.TimestampMillisecond;

    /// <param name="closeTimeMs">In server time; 0 when nothing is known of the event.</param>
    public void Start(long closeTimeMs)
    {
        end = closeTimeMs;
        Show();
    }

    public void Update()
    {
        if (Countdowns.IsDue) Show();
    }

    private void Show() => label.Text = HasEnded
        ? TextSystem.GetText(OverText)
        : TextSystem.Format(LeftText, GameDataUtil.GetDownTimeString(end - TimerSystem.TimestampMillisecond, false));
}
