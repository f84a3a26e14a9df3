/*
 * Parses small text scripts of pointer actions and plays them against a headless host, to check
 * the time, order and place of what the input reports. The script is played before each step, so
 * that its events belong to the frame which that step runs.
 */
using Tallbrook.Engine.Input;

namespace Tallbrook.Engine.Tests.Input;

public sealed class PointerScriptTests
{
    [Fact]
    public void Actions_play_at_their_time_and_place()
    {
        using HeadlessHost host = new();
        PointerScript script = PointerScript.Parse("""
            # the view is as large as the window here
            0.3  click 20 1270
            0.1  drag  100 1180  200 1180   # a swap
            """, "swap.txt");

        List<string> seen = [];
        while (host.Host.Clock.RealTimeSinceStart < 0.5)
        {
            script.Play(host.Host);
            host.Step(seconds: 0.05);
            InputState input = host.Host.Input;
            if (input.PointerWentDown || input.PointerWentUp)
                seen.Add($"{(input.PointerWentDown ? "down" : "up")} {input.PointerPosition.X} {input.PointerPosition.Y}");
        }

        // The drag comes first because time decides, not the order of lines. Script heights count
        // from the top and input from the bottom: 1270 becomes 10 and 1180 becomes 100.
        Assert.Equal(["down 100 100", "up 200 100", "down 20 10", "up 20 10"], seen);
    }

    [Theory]
    [InlineData("0.5 click 1")]
    [InlineData("0.5 drag 1 2 3")]
    [InlineData("soon click 1 2")]
    [InlineData("0.5 tap 1 2")]
    [InlineData("0.5")]
    public void A_mistake_is_reported_with_file_and_line(string line)
    {
        FormatException exception = Assert.Throws<FormatException>(() => PointerScript.Parse($"0 click 1 2\n\n{line}", "swap.txt"));
        Assert.StartsWith("swap.txt(3): ", exception.Message);
    }
}
