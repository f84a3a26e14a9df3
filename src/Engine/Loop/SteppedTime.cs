namespace Tallbrook.Engine.Loop;

/// <summary>Time that moves only when told to, for headless play and tests.</summary>
public sealed class SteppedTime(DateTimeOffset startUtc, TimeZoneInfo? localTimeZone = null) : TimeProvider
{
    private TimeSpan m_elapsed;

    public SteppedTime()
        : this(new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero))
    {
    }

    /// <summary>What somebody has set the clock forward by, during which no time passed.</summary>
    public TimeSpan Shift { get; set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override TimeZoneInfo LocalTimeZone => localTimeZone ?? TimeZoneInfo.Utc;

    public override long GetTimestamp() => m_elapsed.Ticks;

    public override DateTimeOffset GetUtcNow() => startUtc + m_elapsed + Shift;

    public void Advance(TimeSpan span) => m_elapsed += span;

    public void Advance(double seconds) => Advance(TimeSpan.FromSeconds(seconds));
}
