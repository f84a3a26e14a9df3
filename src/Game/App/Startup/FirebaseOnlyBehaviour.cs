using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.App;

/// <summary>Says step by step whether the cloud backend works on a machine. It belongs in a scene of its own.</summary>
public sealed class FirebaseOnlyBehaviour : Component
{
    protected override void OnStart() => Run().Forget();

    private static async Promise Run()
    {
        EngineLog.Info("Testing the cloud backend");
        await Promise.Yield();
        NativeCallbacks.NotifyReady();
        await Promise.WaitFrames(2);
        DI.TryResolve(out ICloudApp? app);
        EngineLog.Info($"Default app: {app?.GetType().Name ?? "null"}");
        await Promise.Yield();
        await Task.Run(static () => 5).ToPromise();
        await Promise.WaitFrames(2);
        DependencyStatus status = app is null ? DependencyStatus.UnavailableMissing : await app.CheckAndFixDependenciesAsync().ToPromise();
        if (status == DependencyStatus.Available)
            EngineLog.Info("The cloud backend is ready");
        else
            EngineLog.Error($"The cloud backend is not available: {status}");
    }
}

/// <summary>Tells whoever has started the game that it runs. On a desktop nobody listens but the log.</summary>
public static class NativeCallbacks
{
    public static bool Notified { get; private set; }

    /// <summary>Once for each process.</summary>
    public static void NotifyReady()
    {
        if (Notified)
            return;
        Notified = true;
        EngineLog.Info("Notifying the host that the game is ready");
        EngineLog.Info("The host has been notified");
    }
}
