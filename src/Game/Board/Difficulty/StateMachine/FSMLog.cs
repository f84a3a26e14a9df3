using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Board.Difficulty;

/// <summary>What the difficulty's state machine reports.</summary>
internal static class FSMLog
{
    private const string Prefix = "FSM: ";

    /// <summary>Whether the machine tells each of its steps. Errors are always told.</summary>
    public static bool IsEnabled { get; set; } = true;

    public static void Log(string message)
    {
        if (!IsEnabled)
            return;
        EngineLog.Info(Prefix + message);
        SendToTools(Prefix + message);
    }

    public static void Error(string message)
    {
        EngineLog.Error(Prefix + message);
        SendToTools("FSM err: " + message);
    }

    public static void Exception(string message, Exception exception) =>
        EngineLog.Exception(new InvalidOperationException(Prefix + message, exception));

    public static void LogCondition(Condition? condition, Context context) =>
        Trace(() => "Condition passed: \n" + (condition?.Describe(context) ?? "Null condition\n"));

    /// <summary>Describing conditions looks at values that deciding them didn't need. That must change no decision.</summary>
    public static void Trace(Func<string> describe)
    {
        try
        {
            if (IsEnabled)
                Log(describe());
        }
        catch (Exception exception)
        {
            Error("Error logging condition: " + exception.Message);
        }
    }

    /// <summary>An exception to throw.</summary>
    public static InvalidOperationException Failure(string message) => new(Prefix + message);

    private static void SendToTools(string text)
    {
        if (EngineHost.Current.Platform.Preferences.GetInt("AdminModeEnabled") != 0 && Config.Get("fsm_remote_debug_enabled", false))
            MessagingClient.Instance.Broadcast(new Message("fsm_debug_msg", text));
    }
}
