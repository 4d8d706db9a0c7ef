using System.Net;

namespace Zelk.Desktop.Devices;

/// <summary>The system's proxy for all but what stays on this computer, as the game's own server does.</summary>
internal sealed class OwnServerProxy(IWebProxy others) : IWebProxy
{
    public ICredentials? Credentials
    {
        get => others.Credentials;
        set => others.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => IsBypassed(destination) ? null : others.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || others.IsBypassed(host);
}
