using Com.Zelk.Protocol;

namespace GameFramework;

/// <summary>A letter. Its body stays at the server until the player opens it.</summary>
public sealed class MailGameData(MailHeader header)
{
    private const int MillisecondsPerDay = 86_400_000;

    /// <summary>As the server last sent it.</summary>
    public MailHeader header = header;

    public MailBody? body;

    public string Title => MailText.Resolve(header.Title);

    public string Content => body == null ? "" : MailText.Fill(MailText.Resolve(body.Content), body.ContentParam);

    public ReceiveAwardStatus Status => header.HasReceive ? ReceiveAwardStatus.Received : ReceiveAwardStatus.CanReceive;

    /// <summary>Begun days count as whole ones.</summary>
    public long DaysLeft => Math.Max(0, (header.ExpiredTimeMs - TimerSystem.TimestampMillisecond + MillisecondsPerDay - 1) / MillisecondsPerDay);

    /// <summary>What lies in it wasn't taken yet.</summary>
    public bool HasGift => header.Item.Count > 0 && !header.HasReceive;

    /// <summary>Something in it waits for the player: to be read, or to be taken.</summary>
    public bool IsNews => !header.HasRead || HasGift;
}
