using System.Net;

namespace Tallbrook.Platform;

/// <summary>Where messages go. Unless these are bound, the game keeps out of the local network, also in admin mode.</summary>
public sealed record MessagingSettings
{
    public IPEndPoint ListenAt { get; init; } = new(IPAddress.Any, 18681);

    public int SendPort { get; init; } = 18680;

    public IReadOnlyList<IPAddress> Targets { get; init; } = [.. Enumerable.Range(0, 255).Select(last => new IPAddress([192, 168, 1, (byte)last]))];
}
