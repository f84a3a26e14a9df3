using System.Collections.Concurrent;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Async;

/// <summary>Brings work from other threads to the main thread.</summary>
public static class ThreadUtility
{
    private static volatile bool s_applicationQuitting;

    internal static ConcurrentQueue<Action> ActionQueue { get; } = new();

    /// <summary>From here on posts are dropped.</summary>
    internal static bool ApplicationQuitting
    {
        get => s_applicationQuitting;
        set => s_applicationQuitting = value;
    }

    /// <summary>Callable from any thread. The action runs in one of the next frames, in the order of posting.</summary>
    public static void RunOnMainThread(Action action)
    {
        if (!ApplicationQuitting)
            ActionQueue.Enqueue(action);
    }

    /// <summary>Makes sure that somebody runs what is posted. Called once after the first scene was loaded.</summary>
    public static void Initialize()
    {
        if (!MainThreadHelperBehaviour.Instance.Exists())
            new SceneObject(nameof(MainThreadHelperBehaviour)).AddComponent<MainThreadHelperBehaviour>();
    }

    /// <summary>Nothing that was posted to one engine reaches the next.</summary>
    internal static void Reset()
    {
        ActionQueue.Clear();
        ApplicationQuitting = false;
    }
}
