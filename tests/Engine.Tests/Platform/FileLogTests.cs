/*
 * Writes four entries to a log file with a small size limit and checks which of them move to the
 * previous file.
 */
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Tests.Platform;

public sealed class FileLogTests
{
    [Fact]
    public void A_full_file_becomes_the_previous_one()
    {
        using HeadlessHost host = new();
        string path = Path.Combine(host.Platform.DataFolder, "log.txt");
        using FileLog log = new(path, host.Host.Clock, sizeLimit: 100);

        foreach (string word in (string[])["first", "second", "third", "fourth"])
            log.Write(new LogEntry(LogLevel.Warning, word));

        // Two lines come to about 80 bytes, so the third still fits the rule and takes the file
        // past 100. The fourth then starts a new file.
        Assert.Equal(["2026-01-01 12:00:00.000 Warning: first", "2026-01-01 12:00:00.000 Warning: second", "2026-01-01 12:00:00.000 Warning: third"],
            File.ReadAllLines(log.PreviousPath));
        Assert.Equal(["2026-01-01 12:00:00.000 Warning: fourth"], File.ReadAllLines(path));
    }
}
