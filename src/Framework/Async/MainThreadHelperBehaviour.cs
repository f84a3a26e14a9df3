/*
 * Drains the action queue of ThreadUtility during the component's update, on the single component
 * that s_instance names. Instance creates that component on demand, and OnCreated claims the
 * field, so a duplicate destroys its own scene object before it hooks up anything. The claiming
 * component also tells ThreadUtility when the application quits and has it reset on disposal.
 */
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Async;

/// <summary>Runs the actions posted to <see cref="ThreadUtility"/>, a limited number a frame. It outlives scenes.</summary>
public sealed class MainThreadHelperBehaviour : Component
{
    private const int MostActionsPerFrame = 64;

    private static MainThreadHelperBehaviour? s_instance;

    public static MainThreadHelperBehaviour Instance =>
        s_instance.Exists()
            ? s_instance
            : s_instance = new SceneObject(nameof(MainThreadHelperBehaviour)).AddComponent<MainThreadHelperBehaviour>();

    protected override void OnCreated()
    {
        if (s_instance.Exists())
        {
            SceneObject.Destroy();
            return;
        }

        s_instance = this;
        SceneObject.KeepAcrossScenes();
        EngineHost.Current.Quitting += static () => ThreadUtility.ApplicationQuitting = true;
        StaticLifetimeUtility.RegisterDisposeCallback(ThreadUtility.Reset);
    }

    protected override void OnUpdate()
    {
        // Only the claimed instance takes actions, so a duplicate can't spend a second budget in
        // the same frame.
        if (s_instance != this)
            return;
        for (int taken = 0; taken < MostActionsPerFrame; taken++)
        {
            if (!ThreadUtility.ActionQueue.TryDequeue(out Action? action))
                return;
            // Caught per action, so that one failure doesn't keep the actions behind it from
            // running.
            try
            {
                action();
            }
            catch (Exception exception)
            {
                EngineLog.Exception(new InvalidOperationException("Exception thrown in MainThreadQueueConsumer", exception));
            }
        }

        // Reached only when all 64 turns found an action. The rest stays queued: of 100 actions,
        // 36 are left for the next update.
        EngineLog.Exception(new InvalidOperationException(
            $"MainThreadQueueConsumer exceeded max count of {MostActionsPerFrame}. Remaining actions: {ThreadUtility.ActionQueue.Count}"));
    }
}
