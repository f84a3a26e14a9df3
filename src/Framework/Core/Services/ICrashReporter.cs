namespace Tallbrook.Framework.Core;

/// <summary>Keeps what a report of a crash would tell.</summary>
public interface ICrashReporter
{
    void SetUserId(string userId);

    void SetCustomKey(string key, string value);

    void Log(string message);
}
