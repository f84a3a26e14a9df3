/*
 * Checks how StepLadder.Climb spreads points over steps of 3, 4 and 10, writing each span as
 * step:from-to, with ! once finished.
 */
using Tallbrook.Framework.Memory;
using Tallbrook.LiveOps;

namespace Tallbrook.Game.Tests.LiveOps;

public sealed class StepLadderTests
{
    /// <summary>
    /// From 2 of 3, 5 points split into 1 and 4; 99 points end at the last step.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 1, "0:1-2")]
    [InlineData(0, 2, 5, "0:2-3! 1:0-4!")]
    [InlineData(1, 0, 99, "1:0-4! 2:0-10!")]
    [InlineData(0, 3, 0, "0:3-3!")]
    [InlineData(0, 7, 1, "0:3-3! 1:0-1")]
    [InlineData(0, 1, 0, "")]
    [InlineData(3, 0, 5, "")]
    public void Points_fill_one_step_after_the_other(int step, int progress, int points, string plan) => Assert.Equal(
        plan, string.Join(' ', StepLadder.Climb([3, 4, 10], step, progress, points).Select(static s => $"{s.Step}:{s.From}-{s.To}{(s.IsFinished ? "!" : "")}")));
}
