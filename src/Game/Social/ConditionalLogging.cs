using Tallbrook.Engine.Platform;

namespace Tallbrook.Social;

public static class ConditionalLogging
{
    /// <summary>Goes to the log of every build.</summary>
    public static void LogError(string message) => EngineLog.Error(message);
}
