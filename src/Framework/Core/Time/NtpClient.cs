namespace Tallbrook.Framework.Core;

/// <summary>Holds the last time that was fetched. It asks the device's clock, not a server.</summary>
public sealed class NtpClient
{
    public bool IsSynchronized { get; private set; }

    /// <summary>Milliseconds since 1970, or -1 before the first synchronisation.</summary>
    public long LastNetworkTime { get; private set; } = -1;

    public void Reset()
    {
        LastNetworkTime = -1;
        IsSynchronized = false;
    }

    /// <returns>The time, or -1 if the token was signalled before.</returns>
    public Task<long> SynchronizeAsync(CancellationToken token)
    {
        if (token.IsCancellationRequested)
            return Task.FromResult(-1L);
        IsSynchronized = true;
        LastNetworkTime = TimeUtility.DeviceUnixMilliseconds;
        return Task.FromResult(LastNetworkTime);
    }
}
