namespace Tallbrook.Board.Composite;

/// <summary>Covers cells and goes with a hit.</summary>
public sealed class Honey : CompositeI
{
    public override CompositeIType Type => CompositeIType.Honey;
}
