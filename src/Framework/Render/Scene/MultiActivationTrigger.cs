/*
 * Keeps a list of the distinct objects that hold it and raises an event only when their count
 * crosses the requirement. As that is 1, the first AddActivator raises OnActivated and the
 * RemoveActivator that empties the list raises OnDeactivated.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Render;

/// <summary>Is on as long as somebody holds it, for example a loading screen that several tasks need.</summary>
public sealed class MultiActivationTrigger : DataAsset
{
    private readonly List<object> m_activators = new(8);

    [Designer]
    public DesignerEvent<MultiActivationTrigger> OnActivated { get; set; } = new();

    [Designer]
    public DesignerEvent<MultiActivationTrigger> OnDeactivated { get; set; } = new();

    /// <summary>How many must hold it.</summary>
    public int ActivatorRequirement => 1;

    public bool IsActivated => m_activators.Count >= ActivatorRequirement;

    public void AddActivator(object activator)
    {
        if (m_activators.Contains(activator))
        {
            Log.Message($"Duplicate loading screen activator addition ({activator.GetType().FullName})");
            return;
        }

        m_activators.Add(activator);
        // Equality keeps a second holder, at a count of 2, from raising the event again.
        if (m_activators.Count == ActivatorRequirement)
            OnActivated.Invoke(this);
    }

    public void RemoveActivator(object activator)
    {
        // The second condition does the removal, so the last one sees the shortened list: going
        // from 2 holders to 1 raises nothing.
        if (!IsActivated)
            Log.Message("No loading screen activators exist");
        else if (!m_activators.Remove(activator))
            Log.Message($"Duplicate loading screen activator removal ({activator.GetType().FullName})");
        else if (!IsActivated)
            OnDeactivated.Invoke(this);
    }
}
