/*
 * Holds a long that code can change by int steps or negate, starting from OwnValue.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

public sealed class LongVariable : Variable<long>
{
    [Designer]
    public long Min { get; set; }

    [Designer]
    public long Max { get; set; }

    /// <summary>
    /// The step widens to long before the sum, so results may pass the int range.
    /// </summary>
    public void Add(int value) => Value = OwnValue + value;

    public void Multiply(int value) => Value = OwnValue * value;

    public void Negate() => Value = -OwnValue;

    protected override bool ValueEquals(long other) => other == OwnValue;
}
