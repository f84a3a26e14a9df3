using System.Net;

namespace Tallbrook.Engine.Platform;

/// <summary>The system's proxy, but not for this machine's own addresses: what they get unencrypted would leave the machine.</summary>
public sealed class OutwardProxy : IWebProxy
{
    public ICredentials? Credentials
    {
        get => HttpClient.DefaultProxy.Credentials;
        set => HttpClient.DefaultProxy.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
}
