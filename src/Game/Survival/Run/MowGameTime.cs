/*
 * Writes the run's time as minutes and seconds, touching the label just when the whole second
 * changes.
 */
using Zelk.Texts;

namespace GameFramework;

/// <summary>The run's clock, on the label of its object.</summary>
public sealed class MowGameTime : Component
{
    /// <summary>
    /// Starts at -1 so that second 0 is written too.
    /// </summary>
    private int shown = -1;

    protected override void OnStarted()
    {
        var label = GetComponent<Label>()!;
        MowManager.Data.GameTime.FollowFromNow(this, time =>
        {
            if (shown == (int)time) return;
            shown = (int)time;
            label.SetText($"{shown / 60:D2}:{shown % 60:D2}");
        });
    }
}
