/*
 * Opens each named gallery page on a fresh headless host, plays it for 180 frames and fails if
 * anything was logged as a warning or worse.
 */
using Tallbrook.Engine.Platform;
using Tallbrook.Gallery;

namespace Tallbrook.Game.Tests.Gallery;

public sealed class PageTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public static TheoryData<string> PageNames => [.. GalleryPages.Names];

    [Theory]
    [MemberData(nameof(PageNames))]
    public void Pages_play_without_a_fault(string name)
    {
        GalleryPages.Open(m_host.Host, name);
        m_host.Step(180);
    }

    public void Dispose()
    {
        // The log is read before the host goes, and checked after, so that a failure still
        // disposes of the host.
        List<LogEntry> errors = m_host.TakeErrors(LogLevel.Warning);
        m_host.Dispose();
        Assert.Empty(errors);
    }
}
