/*
 * Disposes a host with two listeners to its quitting event and records that the scene is still
 * loaded during the event and unloaded afterwards.
 */
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Tests.Loop;

public sealed class HostTests
{
    [Fact]
    public void Everything_still_lives_while_the_host_says_that_it_quits()
    {
        List<string> events = [];
        using (HeadlessHost host = new())
        {
            GameScene scene = host.Host.World.ActiveScene;
            host.Host.Quitting += () => throw new InvalidOperationException("a failing listener");
            host.Host.Quitting += () => events.Add($"quitting {host.Host.IsQuitting} {scene.IsLoaded}");
            host.Host.Dispose();
            events.Add($"loaded {scene.IsLoaded}");
            // The first listener's exception ends up in the log, and the second listener still
            // runs.
            Assert.Single(host.TakeErrors());
        }

        Assert.Equal(["quitting True True", "loaded False"], events);
    }
}
