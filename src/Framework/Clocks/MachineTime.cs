using System.Runtime.InteropServices;

namespace GameFramework;

/// <summary>The computer's clocks. While it sleeps, the date goes on and the timestamp stands still.</summary>
public sealed class MachineTime : TimeProvider
{
    public override long TimestampFrequency => OperatingSystem.IsWindows() ? TimeSpan.TicksPerSecond : base.TimestampFrequency;

    // There the usual timestamp counts the sleep as well.
    public override long GetTimestamp() => OperatingSystem.IsWindows() && QueryUnbiasedInterruptTime(out var awake) ? awake : base.GetTimestamp();

    [DllImport("kernel32.dll")]
    private static extern bool QueryUnbiasedInterruptTime(out long time);
}
