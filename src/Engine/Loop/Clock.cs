namespace Tallbrook.Engine.Loop;

/// <summary>
/// The only source of time in the program. Frame times change once a frame; real time and the wall clock run on.
/// </summary>
public sealed class Clock(TimeProvider source)
{
    /// <summary>After a longer pause (a dragged window, a sleeping machine) the game goes on where it was.</summary>
    public const float LongestFrameSeconds = 1f / 3f;

    private readonly long m_start = source.GetTimestamp();
    private double m_lastRealTime;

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

    public DateTime UtcNow => source.GetUtcNow().UtcDateTime;

    public DateTime LocalNow => source.GetLocalNow().DateTime;

    public TimeZoneInfo LocalTimeZone => source.LocalTimeZone;

    /// <summary>Begins the next frame.</summary>
    internal void Step()
    {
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
