/*
 * Measures screens from inside the life that discovers them. Each step of the player appends its
 * cost and draw count to m_frames, and each discovery calls Measure, which steps the same player
 * further and reads the newest entries of that list. Both handlers must therefore be attached
 * before the life begins. Every measurement prints a row, and Walk ends with the missed screens
 * and the number that miss a goal.
 */
using Tallbrook.Player;

namespace Tallbrook.Bench;

/// <summary>Follows a curious player through his life, and measures each screen when he first sees it, without drawing.</summary>
internal sealed class ScreenBench(PlayerLife life)
{
    private const double SlowFrameMs = 2;
    private const double SlowOpeningMs = 50;
    private const int ManyDraws = 60;

    /// <summary>A screen is built or loaded in so many frames before the player notices it.</summary>
    private const int OpeningFrames = 10;

    /// <summary>
    /// Frames of this span count towards the opening, not towards the rest.
    /// </summary>
    private const double SettlingSeconds = 3;
    private const int QuietFrames = 100;

    /// <summary>The best of them counts, since the machine has other work too.</summary>
    private const int Rounds = 3;

    /// <summary>
    /// Only ever grows, so an index taken before more steps stays valid after them.
    /// </summary>
    private readonly List<(FrameCost Cost, int DrawCount)> m_frames = [];
    private int m_missCount;

    public static void Run(int? lastLevel = null)
    {
        using PlayerLife life = new(seed: 1, Temper.Curious, LifeBench.Machine with { CreateDevice = static () => new CountingDevice() });
        new ScreenBench(life).Walk(lastLevel ?? PlayerLife.LastLevel);
    }

    private void Walk(int lastLevel)
    {
        life.Player.Stepped += cost => m_frames.Add((cost, ((CountingDevice)life.Player.Host.Display.Device).DrawCount));
        life.Screens.Discovered += Measure;
        Console.WriteLine("ms, 99th percentile | draws | bytes in the median frame | bytes a second, the stored clocks included"
            + " | ms of the longest frame as it opens | screen");
        life.LiveThrough(lastLevel);
        // Home is measured once more at the end, with all that the life has gathered by then.
        Measure("Home page");
        Console.WriteLine($"Missed: {string.Join(", ", life.Screens.Missed)}");
        Console.WriteLine($"{life.Screens.Seen.Count} screens, {m_missCount} miss a goal");
    }

    private void Measure(string screen)
    {
        // Taken before the wait, so the range holds up to 10 frames before the discovery and all
        // frames of the wait. With 250 frames recorded it starts at 240.
        int first = Math.Max(m_frames.Count - OpeningFrames, 0);
        life.Player.Wait(SettlingSeconds);
        double openingMs = m_frames[first..].Max(static frame => frame.Cost.Milliseconds);
        // The sequence is lazy, so the screen is looked for anew before each round. If it leaves,
        // fewer rounds result and there is no rest to report.
        Rest[] rounds = [.. Enumerable.Range(0, Rounds).TakeWhile(_ => Screen.Shown.Contains(screen)).Select(_ => MeasureRest())];
        // Times and bytes take the lowest round, since other work can only add to them. Draws take
        // the highest.
        Rest? rest = rounds.Length < Rounds
            ? null
            : new Rest(rounds.Min(r => r.Milliseconds), rounds.Max(r => r.DrawCount), rounds.Min(r => r.Bytes), rounds.Min(r => r.BytesPerSecond));

        // A null rest matches none of these patterns, so such a screen can miss only by its
        // opening.
        bool misses = openingMs > SlowOpeningMs || rest is { Milliseconds: >= SlowFrameMs } or { DrawCount: >= ManyDraws } or { Bytes: > 0 };
        m_missCount += misses ? 1 : 0;
        string atRest = rest is null ? "       (it never rests)" : $"{rest.Milliseconds,6:0.00} {rest.DrawCount,4} {rest.Bytes,4} {rest.BytesPerSecond,6:0}";
        Console.WriteLine($"{atRest} {openingMs,6:0} {(misses ? '!' : ' ')} {screen}");
    }

    private Rest MeasureRest()
    {
        life.Player.Step(QuietFrames);
        List<(FrameCost Cost, int DrawCount)> frames = m_frames[^QuietFrames..];
        double[] milliseconds = [.. frames.Select(static frame => frame.Cost.Milliseconds).Order()];
        long[] bytes = [.. frames.Select(static frame => frame.Cost.Bytes).Order()];
        // Of 100 sorted times this takes index 98, which leaves out the single slowest. The median
        // of the bytes hides what is allocated only now and then, and the average per second
        // brings it to light.
        return new Rest(
            milliseconds[(QuietFrames * 99 / 100) - 1],
            frames.Max(static frame => frame.DrawCount),
            bytes[QuietFrames / 2],
            bytes.Average() / LifeBench.Machine.FrameSeconds);
    }

    private sealed record Rest(double Milliseconds, int DrawCount, long Bytes, double BytesPerSecond);
}
