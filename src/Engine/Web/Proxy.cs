using System.Net;

namespace Ironvale.Engine;

/// <summary>The system proxy, bypassed for this machine so that the local server is reached directly.</summary>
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
