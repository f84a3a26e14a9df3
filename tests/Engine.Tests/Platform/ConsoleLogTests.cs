/*
 * Redirects the console's error stream into a string and checks that the log shortens a chain of
 * exceptions to one line and does not repeat the same kind of failure.
 */
using Tallbrook.Engine.Platform;

namespace Tallbrook.Engine.Tests.Platform;

public sealed class ConsoleLogTests
{
    [Fact]
    public void A_player_reads_once_and_in_one_line_what_ails_his_disk()
    {
        TextWriter errors = Console.Error;
        using StringWriter terminal = new() { NewLine = " | " };
        // The error stream belongs to the whole process, so the finally block has to put the old
        // one back.
        Console.SetError(terminal);
        try
        {
            ConsoleLog log = new(LogLevel.Warning);
            Fail(log, new IOException("No space for a", 28));
            Fail(log, new IOException("No space for b", 28));
            Fail(log, new DirectoryNotFoundException("No folder"));
        }
        finally
        {
            Console.SetError(errors);
        }

        // The innermost message is shown. The second failure has the type and HResult of the first
        // and is left out, although its text differs.
        Assert.Equal("Exception: No space for a | Exception: No folder | ", terminal.ToString());

        static void Fail(ConsoleLog log, Exception cause) =>
            log.Write(new LogEntry(LogLevel.Exception, "Failed", Exception: new IOException("Failed to save", cause)));
    }
}
