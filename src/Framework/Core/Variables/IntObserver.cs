/*
 * Shifts an int variable's value by an offset and hands it out, first as an int, then as a float.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

public sealed class IntObserver : BaseObserver<int, IntVariable>
{
    /// <summary>Added to every value.</summary>
    public int Offset { get; set; }

    public DesignerEvent<float> OnModifiedF { get; } = new();

    protected override void PropagateValueToConsumers(int value)
    {
        // With an Offset of 1, a value of 4 goes out as 5.
        base.PropagateValueToConsumers(value + Offset);
        OnModifiedF.Invoke(value + Offset);
    }
}
