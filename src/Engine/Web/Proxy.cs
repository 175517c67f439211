using System.Net;

namespace Ironvale.Engine;

/// <summary>The proxy that the user's system asks for, but never on the way to this machine: a server of one's own is not behind it.</summary>
internal sealed class Proxy : IWebProxy
{
    public static Proxy Instance { get; } = new();

    public ICredentials? Credentials
    {
        get => HttpClient.DefaultProxy.Credentials;
        set => HttpClient.DefaultProxy.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
}
