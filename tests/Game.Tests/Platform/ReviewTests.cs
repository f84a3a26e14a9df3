/*
 * Holds back the store's answer with a task the test completes itself, then checks that a launch
 * or an error follows.
 */
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Platform;

public sealed class ReviewTests
{
    [Theory]
    [InlineData(null, 1)]
    [InlineData("NoStore", 0)]
    public void The_prompt_follows_when_the_store_has_agreed_however_late(string? error, int launches)
    {
        using DeviceHost host = new();
        TaskCompletionSource answer = new();
        (host.Device.Store.Delay, host.Device.Store.RequestError) = (answer.Task, error);
        ReviewController.StartReviewRequest();
        host.Headless.Step(60);
        Assert.Equal(0, host.Device.Store.LaunchCount);

        answer.SetResult();
        int errors = 0;
        // Taking errors empties the list, so they are summed across frames; either outcome ends
        // the wait.
        host.StepUntil(() => host.Device.Store.LaunchCount + (errors += host.Headless.TakeErrors().Count) > 0);
        Assert.Equal((launches, 1 - launches), (host.Device.Store.LaunchCount, errors));
    }
}
