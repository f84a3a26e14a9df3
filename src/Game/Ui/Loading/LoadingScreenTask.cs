/*
 * Runs its task at once if the shared trigger is already activated; otherwise it activates the
 * trigger itself, waits for the event that the loading screen is visible, and runs the task then.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui.Events;

namespace Tallbrook.Ui;

/// <summary>Runs a task as soon as the loading screen hides it.</summary>
public sealed class LoadingScreenTask : Component, IEventHandler<LoadingScreenVisibleEvent>
{
    /// <summary>Keeps the loading screen up while somebody holds it.</summary>
    public static MultiActivationTrigger SharedTrigger => EngineHost.Current.Assets.Get<MultiActivationTrigger>("triggers/loading_screen");

    public DesignerEvent<LoadingScreenTask> Task { get; } = new();

    [PublicAPI]
    public void BeginExecute()
    {
        Log.Message("Begin execute");
        if (SharedTrigger.IsActivated)
        {
            Execute();
            return;
        }

        Log.Message("Activate trigger");
        SharedTrigger.AddActivator(this);
        EventManager.Global.AddListener(this);
    }

    public void OnEventReceived(ref LoadingScreenVisibleEvent evt)
    {
        Log.Message("Loading screen visible");
        Execute();
        EventManager.Global.RemoveListener(this);
        // Let go only after Execute has returned, so the trigger stays held while the handlers
        // run. Work that they leave running beyond that needs a hold of its own.
        SharedTrigger.RemoveActivator(this);
    }

    private void Execute()
    {
        Log.Message("Execute loading task");
        Task.Invoke(this);
    }
}
