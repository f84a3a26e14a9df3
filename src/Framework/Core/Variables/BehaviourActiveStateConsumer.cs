/*
 * Copies each bool it consumes to the Enabled flag of the listed components, in list order; an
 * empty list changes nothing.
 */
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Switches components on and off.</summary>
public sealed class BehaviourActiveStateConsumer : Component, IConsumer<bool>
{
    public IReadOnlyList<Component> Behaviours { get; set; } = [];

    public void Consume(bool value)
    {
        foreach (Component behaviour in Behaviours)
            behaviour.Enabled = value;
    }
}
