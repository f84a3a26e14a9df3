namespace Tallbrook.Framework.Core;

/// <summary>
/// The time by the network's clock: the device's clock plus the difference between the two when the network was last
/// asked. All times are milliseconds since 1970.
/// </summary>
public sealed class NtpTime : Service<NtpTime>
{
    private const string LastNetworkTimeKey = "Ntp_LastNetworkTime";
    private const string LastNetworkFetchTimeKey = "Ntp_LastNetworkFetchTime";

    private readonly NtpClient m_ntpClient = new();

    public bool IsSynchronized => m_ntpClient.IsSynchronized;

    /// <summary>Negative if the network was never asked.</summary>
    public long LastNetworkTime
    {
        get => Config.Get(LastNetworkTimeKey, -1L);
        set => Config.Set(LastNetworkTimeKey, value);
    }

    /// <summary>The device's time when <see cref="LastNetworkTime"/> came.</summary>
    public long LastNetworkFetchTime
    {
        get => Config.Get(LastNetworkFetchTimeKey, -1L);
        set => Config.Set(LastNetworkFetchTimeKey, value);
    }

    public long GetCurrentNetworkTimeEstimate()
    {
        long networkTime = LastNetworkTime;
        long fetchTime = LastNetworkFetchTime;
        long offset = networkTime >= 0 && fetchTime >= 0 ? networkTime - fetchTime : 0;
        return TimeUtility.DeviceUnixMilliseconds + offset;
    }

    public long GetUtcUnixMs() => GetCurrentNetworkTimeEstimate();
}
