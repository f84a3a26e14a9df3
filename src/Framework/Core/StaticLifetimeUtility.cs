using Tallbrook.Engine.Loop;

namespace Tallbrook.Framework.Core;

/// <summary>Static state lives as long as the engine runs. A program that starts another engine begins anew.</summary>
public static class StaticLifetimeUtility
{
    /// <summary>
    /// The callback runs once, after everything else has ended. What is made without an engine stays as long as the process.
    /// </summary>
    public static void RegisterDisposeCallback(Action callback)
    {
        if (EngineHost.IsRunning)
            EngineHost.Current.Ended += callback;
    }
}
