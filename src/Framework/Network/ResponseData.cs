namespace GameFramework;

/// <summary>The answer to a web request.</summary>
public sealed class ResponseData
{
    public bool succeed;

    /// <summary>The reply's body, or what went wrong.</summary>
    public string text = "";

    /// <summary>The body as it came; none after a failure.</summary>
    public byte[]? bytes;
}

public delegate void RequestCallback(ResponseData response);
