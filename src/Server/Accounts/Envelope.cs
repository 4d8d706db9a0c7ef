namespace Zelk.Server.Accounts;

/// <summary>What every answer over HTTP comes in; code 0 is success.</summary>
internal sealed record Envelope(int Code, string Msg, object? Data)
{
    public const int Refused = 1;

    public static Envelope Of(object? data) => new(0, "", data);

    public static Envelope Refusal(int code = Refused, object? data = null) => new(code, "refused", data);
}
