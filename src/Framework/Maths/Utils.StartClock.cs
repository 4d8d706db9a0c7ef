namespace Common.Util;

// A clock of whole seconds that counts from the start and follows a server once it was told its time.
public static partial class Utils
{
    private static long? startUpTime;

    /// <summary>The seconds that the process had run when somebody first asked.</summary>
    public static long StartUpTime => startUpTime ??= GetTimeStamp();

    /// <summary>In seconds.</summary>
    public static long CurrentTime => StartUpTime + GetTimeStamp();

    /// <summary>What a server last said, in milliseconds.</summary>
    public static long ServerTime
    {
        get;
        set
        {
            field = value;
            ClientTimeOffset = CurrentTime * 1000 - value;
        }
    }

    /// <summary>How far this clock is ahead of the server's, in milliseconds.</summary>
    public static long ClientTimeOffset { get; set; }

    /// <summary>The server's time now, in milliseconds.</summary>
    public static long GetCurRealTime => CurrentTime * 1000 - ClientTimeOffset;
}
