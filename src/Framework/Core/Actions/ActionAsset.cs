using System.Runtime.CompilerServices;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Core;

/// <summary>Something that other data can let happen by its name. All of them stand in the data folder "Actions".</summary>
public sealed class ActionAsset : DataAsset
{
    private const int DeepestSensibleStack = 10;

    private static int s_stackDepth;

    /// <summary>Raised first, with the argument or else the action itself.</summary>
    [Designer]
    public DesignerEvent<object> OnExecuted { get; private set; } = new();

    [Designer]
    public ActionBehaviour[] Behaviours { get; set; } = [];

    /// <summary>Executes the action of that name. Nothing that goes wrong reaches the caller.</summary>
    public static void TriggerAction(string actionName, object? arg = null)
    {
        if (GetActionAsset(actionName) is not { } action)
        {
            Log.Exception(new KeyNotFoundException($"ActionAsset not found: {actionName}"));
            return;
        }

        EngineLog.Info($"Triggering action: {actionName}");
        action.Execute(arg);
    }

    public static ActionAsset? GetActionAsset(string actionName)
    {
        if (!string.IsNullOrWhiteSpace(actionName))
            return EngineHost.Current.Assets.TryGet($"Actions/{actionName}", out ActionAsset? action) ? action : null;
        Log.Exception(new ArgumentException("Action name is null or whitespace"));
        return null;
    }

    /// <summary>A failure is logged and ends this execution alone.</summary>
    public void Execute(object? arg = null)
    {
        s_stackDepth++;
        if (s_stackDepth > DeepestSensibleStack)
            Log.Exception(new InvalidOperationException($"Action stack overflow (Action: {Name}, Depth: {s_stackDepth})"));
        Log.Message($"Executing action ({Name})");
        try
        {
            RuntimeHelpers.EnsureSufficientExecutionStack();
            OnExecuted.Invoke(arg ?? this);
            foreach (ActionBehaviour behaviour in Behaviours)
            {
                if (behaviour.Enabled)
                    behaviour.Execute();
            }
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException($"Exception while executing Action ({Name})", exception));
        }

        s_stackDepth--;
    }
}
