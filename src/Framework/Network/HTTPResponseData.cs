namespace GameFramework;

/// <summary>What every reply of the login and order services is wrapped in.</summary>
public sealed class HTTPResponseData<T>
{
    public int code;
    public string? msg;
    public T? data;

    public bool IsSucceed => code == 0;
}
