/*
 * Starts the game with a CrashNotes writing to the headless data folder, takes the focus away,
 * reports an exception and reads crash.txt back.
 */
using Tallbrook.App;
using Tallbrook.Framework.Core;
using Tallbrook.LocalServices;

namespace Tallbrook.Game.Tests.Platform;

public sealed class CrashNotesTests : IDisposable
{
    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void A_crash_report_tells_whether_the_player_was_looking()
    {
        CrashNotes notes = new(m_host.Platform.DataFolder);
        // Bound before the start, so that the game finds this instance.
        DI.Bind<ICrashReporter>(notes);
        TallbrookGame.Start(m_host.Host, "empty", static () => { });
        m_host.Host.SetFocus(false);
        notes.Report(new InvalidOperationException());

        // The order counts: foreground must precede background. Other lines in the file are
        // ignored.
        Assert.Equal(
            ["App foreground", "App background"],
            File.ReadLines(Path.Combine(m_host.Platform.DataFolder, "crash.txt")).Where(line => line.StartsWith("App ", StringComparison.Ordinal)));
    }
}
