using System.Text.RegularExpressions;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

public static partial class CloudLog
{
    /// <summary>Goes to the log of every build, and along with a crash.</summary>
    public static void Message(string message) => Log.Breadcrumb(message);

    public static void ForCrashes(string message)
    {
        if (DI.TryResolve<ICrashReporter>(out ICrashReporter? crashes))
            crashes.Log(message);
    }

    public static void Report(string message, Exception? cause = null) => Log.Exception(new InvalidOperationException(message, cause));

    /// <summary>Hides the values of "token" members, also in JSON that stands in a text of other JSON.</summary>
    public static string Mask(string? json) => TokenValue().Replace(json ?? "null", "$1***");

    [GeneratedRegex("""(token(?:\\*"|\\+u0022)\s*:\s*(?:\\*"|\\+u0022))[^"\\]*""", RegexOptions.IgnoreCase)]
    private static partial Regex TokenValue();
}
