/*
 * Passes on a bool variable's value, flipped on request, first to the consumers and then to the
 * one event that matches the result.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

public sealed class BoolObserver : BaseObserver<bool, BoolVariable>
{
    /// <summary>Hands out the opposite.</summary>
    public bool Negate { get; set; }

    public DesignerEvent<bool> OnTrue { get; } = new();

    public DesignerEvent<bool> OnFalse { get; } = new();

    protected override void PropagateValueToConsumers(bool value)
    {
        // XOR flips only while Negate is set: true then becomes false and raises OnFalse.
        value ^= Negate;
        base.PropagateValueToConsumers(value);
        (value ? OnTrue : OnFalse).Invoke(value);
    }
}
