/*
 * Answers push calls through the cloud with a token that LocalAuth keeps. TokenReceived is raised
 * only by a permission request, on the thread that serves the cloud and while its lock is held, so
 * handlers mustn't expect the main thread.
 */
using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>Gives the device a token, to which nobody ever sends a message.</summary>
internal sealed class LocalMessaging(LocalCloud cloud, LocalAuth auth) : IPushMessaging
{
    public event Action<string?>? TokenReceived;

    public event Action<byte[]>? MessageReceived
    {
        add { }
        remove { }
    }

    public bool ExportsDeliveryMetrics { get; set; }

    public bool RegistersTokenOnInit { get; set; }

    private string Token => auth.GetLastingText("push_address");

    public Task RequestPermissionAsync() => cloud.Answer("push_permission", () => TokenReceived?.Invoke(Token));

    public Task<string> GetTokenAsync() => cloud.Answer("push_token", () => Token);
}
