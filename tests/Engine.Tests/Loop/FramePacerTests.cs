/*
 * Checks how a frame rate is chosen from the display and the program's wish, and that waiting
 * keeps its pace after a slow frame.
 */
using System.Diagnostics;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Engine.Tests.Loop;

public sealed class FramePacerTests
{
    /// <summary>
    /// Without a target, 144 Hz is halved to 72 and 360 Hz divided by three; a target of 500 is cut
    /// to 120.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 60)]
    [InlineData(59.94, 0, 59.94)]
    [InlineData(90, 0, 90)]
    [InlineData(120, 0, 60)]
    [InlineData(144, 0, 72)]
    [InlineData(240, 0, 120)]
    [InlineData(360, 0, 120)]
    [InlineData(60, 30, 30)]
    [InlineData(144, 120, 120)]
    [InlineData(144, 500, 120)]
    public void Frames_follow_the_display_or_the_program(double refreshRate, int target, double expected) =>
        Assert.Equal(expected, FramePacer.FrameRate(refreshRate, target), 3);

    [Fact]
    public void A_slow_frame_is_not_caught_up()
    {
        FramePacer pacer = new(new Clock(TimeProvider.System));
        pacer.Wait(50);
        Thread.Sleep(100);
        pacer.Wait(50);

        long start = Stopwatch.GetTimestamp();
        pacer.Wait(50);
        pacer.Wait(50);
        // Two frames at 50 per second take 40 ms, less one for tolerance. Catching up would return
        // sooner.
        Assert.True(Stopwatch.GetElapsedTime(start).TotalMilliseconds >= 39);
    }
}
