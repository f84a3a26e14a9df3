/*
 * Starts the game in each of its scenes, runs 180 steps on a headless host, and lets Dispose fail
 * the test if errors were logged.
 */
using Tallbrook.App;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Game.Tests.App;

public sealed class SceneTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public static TheoryData<string> SceneNames => [.. TallbrookGame.SceneNames];

    [Theory]
    [MemberData(nameof(SceneNames))]
    public void Scenes_play_without_a_fault(string name)
    {
        TallbrookGame.Start(m_host.Host, name);
        m_host.Step(180);
    }

    public void Dispose()
    {
        // Taken while the host still lives, but asserted only after it is released.
        List<LogEntry> errors = m_host.TakeErrors(LogLevel.Warning);
        m_host.Dispose();
        Assert.Empty(errors);
    }
}
