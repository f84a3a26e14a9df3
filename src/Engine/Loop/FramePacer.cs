using SDL;

namespace Tallbrook.Engine.Loop;

/// <summary>
/// Spaces the frames of a window evenly, whether or not the display makes the program wait for it. After a slow frame
/// the next one follows at once; nothing is caught up.
/// </summary>
public sealed class FramePacer(Clock clock)
{
    /// <summary>Everything that moves counts a frame as at least this long.</summary>
    private const double ShortestFrameSeconds = 1.0 / 120.0;

    /// <summary>
    /// A working display sets the rhythm itself. Waiting a little less than a full frame leaves that to it: with two
    /// clocks of nearly the same rate a picture would be lost whenever they drift past each other.
    /// </summary>
    private const double ShareOfFrame = 0.99;

    private double m_lastFrameTime;

    /// <summary>Frames a second for a display of this many pictures a second (0 where unknown).</summary>
    /// <param name="target">What the program asks for, or 0 to follow the display.</param>
    public static double FrameRate(double refreshRate, int target)
    {
        double rate = target > 0 ? target : refreshRate > 0 ? refreshRate : 60.0;
        if (target <= 0 && rate >= 120.0)
            rate /= 2.0;
        return Math.Min(rate, 120.0);
    }

    /// <summary>Sleeps until the next frame is due.</summary>
    public void Wait(double frameRate)
    {
        double due = m_lastFrameTime + Math.Max(ShareOfFrame / frameRate, ShortestFrameSeconds);
        double wait = due - clock.RealTimeSinceStart;
        if (wait > 0.0)
            SDL3.SDL_DelayPrecise((ulong)(wait * 1e9));
        m_lastFrameTime = clock.RealTimeSinceStart;
    }
}
