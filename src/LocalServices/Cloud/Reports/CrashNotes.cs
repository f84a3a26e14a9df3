using Tallbrook.Framework.Core;

namespace Tallbrook.LocalServices;

/// <summary>Keeps what a crash report would carry, and writes it to "crash.txt" if the program does crash.</summary>
public sealed class CrashNotes(string dataFolder) : ICrashReporter
{
    private readonly Dictionary<string, string> m_keys = [];
    private readonly Recording<string> m_lines = new();

    public void SetUserId(string userId) => SetCustomKey("user", userId);

    public void SetCustomKey(string key, string value) => m_keys[key] = value;

    public void Log(string message) => m_lines.Add(message);

    /// <summary>Takes the place of the report of the crash before.</summary>
    public void Report(Exception crash)
    {
        IEnumerable<string> keys = m_keys.Select(static key => $"{key.Key}: {key.Value}");
        File.WriteAllLines(Path.Combine(dataFolder, "crash.txt"), [.. keys, .. m_lines.ToArray(), $"{crash}"]);
    }
}
