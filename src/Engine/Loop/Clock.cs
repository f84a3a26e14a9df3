namespace Tallbrook.Engine.Loop;

/// <summary>
/// The only source of time in the program. Frame times change once a frame; real time and the wall clock run on.
/// </summary>
public sealed class Clock(TimeProvider source)
{
    /// <summary>After a longer pause (a dragged window, a sleeping machine) the game goes on where it was.</summary>
    public const float LongestFrameSeconds = 1f / 3f;

    private static readonly TimeSpan s_longAbsence = TimeSpan.FromDays(7);

    private readonly long m_start = source.GetTimestamp();
    private double m_lastRealTime;
    private DateTime m_date = source.GetUtcNow().UtcDateTime;
    private long m_dateTaken = source.GetTimestamp();

    /// <summary>Factor between real and game time; 0 stops the game.</summary>
    public float TimeScale { get; set; } = 1f;

    /// <summary>Seconds of game time that this frame covers: scaled, and never more than the longest frame.</summary>
    public float DeltaTime { get; private set; }

    /// <summary>Seconds since the last frame as they passed.</summary>
    public float UnscaledDeltaTime { get; private set; }

    /// <summary>A running mean of <see cref="DeltaTime"/> for motion that must not show single slow frames.</summary>
    public float SmoothDeltaTime { get; private set; }

    /// <summary>Seconds of game time since the start.</summary>
    public double Time { get; private set; }

    /// <summary>Seconds of unscaled frame time since the start.</summary>
    public double UnscaledTime { get; private set; }

    public int FrameCount { get; private set; }

    /// <summary>Frames a second that the program asks for; 0 leaves the choice to the display.</summary>
    public int TargetFrameRate { get; set; }

    /// <summary>Seconds since the start at the moment of the call.</summary>
    public double RealTimeSinceStart => source.GetElapsedTime(m_start).TotalSeconds;

    /// <summary>How far the date is ahead of the device's, with which it doesn't go back.</summary>
    public TimeSpan Lead { get; private set; }

    /// <summary>The date that the game goes by. It doesn't go back with the device's.</summary>
    public DateTime UtcNow => m_date + source.GetElapsedTime(m_dateTaken);

    /// <summary>By the device's clock, for what others read: logs, records, the cloud.</summary>
    public DateTime DeviceUtcNow => source.GetUtcNow().UtcDateTime;

    public DateTime LocalNow => TimeZoneInfo.ConvertTime(new DateTimeOffset(UtcNow), LocalTimeZone).DateTime;

    public TimeZoneInfo LocalTimeZone => source.LocalTimeZone;

    /// <summary>Takes the device's date. If that lies before the last one, the date goes on from there.</summary>
    /// <param name="lastLead">How far the last date was ahead of the device's.</param>
    public void TakeDate(DateTime lastUtc, TimeSpan lastLead)
    {
        DateTime device = DeviceUtcNow;
        TimeSpan behind = lastUtc - device;
        TimeSpan passed = lastLead - behind;
        // Time has passed, unless it is so much that somebody must have put the clock right.
        bool goesOn = passed > TimeSpan.Zero && (passed < s_longAbsence || passed < lastLead / 2);
        Lead = behind <= TimeSpan.Zero ? TimeSpan.Zero : goesOn ? lastLead : behind;
        m_date = device + Lead;
        m_dateTaken = source.GetTimestamp();
    }

    /// <summary>Begins the next frame.</summary>
    internal void Step()
    {
        TakeDate(m_date, Lead);
        double now = RealTimeSinceStart;
        UnscaledDeltaTime = (float)(now - m_lastRealTime);
        m_lastRealTime = now;
        DeltaTime = Math.Min(UnscaledDeltaTime, LongestFrameSeconds) * TimeScale;
        SmoothDeltaTime = FrameCount == 0 ? DeltaTime : float.Lerp(SmoothDeltaTime, DeltaTime, 0.2f);
        Time += DeltaTime;
        UnscaledTime += UnscaledDeltaTime;
        FrameCount++;
    }
}
