/*
 * Carries one pending call's state, advanced by Timer and handed to whoever scheduled it.
 */
namespace GameFramework;

/// <summary>One delayed call.</summary>
public sealed class DelayAction
{
    internal float timePast;
    internal float delay;
    internal long endTimeStamp;
    internal Action? action;
    internal bool isRealTime;
    internal bool isRemoved;
}
