using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

public static class TimeUtility
{
    /// <summary>Multiplies the time of the board's late update.</summary>
    public static double GlobalTimeScale { get; set; } = 1d;

    public static readonly DateTime UnixEpoch = DateTime.UnixEpoch;

    private const double ShortestFrameSeconds = 1f / 120f;
    private const double LongestFrameSeconds = 0.05;

    /// <summary>
    /// The frame's game time as if the frame had lasted from 1/120 s to 1/20 s. Nearly, but never quite, 0 while the
    /// game time stands still.
    /// </summary>
    public static float ClampedDeltaTime
    {
        get
        {
            Clock clock = EngineHost.Current.Clock;
            double scale = clock.TimeScale + 0.001;
            return (float)(scale * Math.Clamp(clock.DeltaTime / scale, ShortestFrameSeconds, LongestFrameSeconds));
        }
    }

    public static long UnixMilliseconds => (long)(EngineHost.Current.Clock.UtcNow - UnixEpoch).TotalMilliseconds;

    public static long UnixSeconds => (long)(EngineHost.Current.Clock.UtcNow - UnixEpoch).TotalSeconds;

    /// <inheritdoc cref="Clock.DeviceUtcNow"/>
    public static long DeviceUnixMilliseconds => (long)(EngineHost.Current.Clock.DeviceUtcNow - UnixEpoch).TotalMilliseconds;

    /// <summary>The device's local reading counted as if it were UTC.</summary>
    public static long LocalUnixMilliseconds =>
        DeviceUnixMilliseconds + (long)EngineHost.Current.Clock.LocalTimeZone.GetUtcOffset(EngineHost.Current.Clock.DeviceUtcNow).TotalMilliseconds;

    /// <summary>Rounds to whole milliseconds, halves to the even one.</summary>
    public static long SecToMs(float seconds) => (long)MathF.Round(seconds * 1000f);

    public static float MsToSecF(long ms) => ms * 0.001f;
}
