using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Core;

/// <summary>
/// The game's log. Messages, warnings and errors are written in sandbox installs only, exceptions always.
/// </summary>
public static class Log
{
    public static readonly string TAG = "Tallbrook";

    public static void Message(string msg, EngineObject? context = null)
    {
        if (ApplicationUtility.IsSandbox)
            EngineLog.Info(msg, context.Exists() ? context : null);
    }

    public static void Warning(string warning, EngineObject? context = null)
    {
        if (ApplicationUtility.IsSandbox)
            EngineLog.Warning(warning, context);
    }

    public static void Error(string error, EngineObject? context = null)
    {
        if (ApplicationUtility.IsSandbox)
            EngineLog.Error(error, context);
    }

    public static void Exception(Exception ex, EngineObject? context = null) => EngineLog.Exception(ex, context);

    /// <summary>Written in every install, and kept for the report of a crash.</summary>
    public static void Breadcrumb(string message)
    {
        EngineLog.Info(message);
        if (DI.TryResolve<ICrashReporter>(out ICrashReporter? crashes))
            crashes.Log(message);
    }

    /// <summary>Logs from any thread; the entry is written when the main thread next runs posted work.</summary>
    public static void ExceptionMainThread(Exception ex, EngineObject? context = null) =>
        ThreadUtility.RunOnMainThread(() => Exception(ex, context.Exists() ? context : null));
}
