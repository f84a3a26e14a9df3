/*
 * Wraps a chain's number and converts to and from int without a cast or check; only numbers above
 * zero are valid.
 */
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>Names a chain of items.</summary>
[Designer]
public record struct ChainId(int Value)
{
    public readonly bool IsValid => Value > 0;

    public static implicit operator int(ChainId id) => id.Value;

    public static implicit operator ChainId(int value) => new(value);

    public override readonly string ToString() => $"ChainId -{Value}-";
}
