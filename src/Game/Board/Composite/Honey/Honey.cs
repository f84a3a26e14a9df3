namespace Tallbrook.Board.Model.Components;

/// <summary>Covers cells and goes with a hit.</summary>
public sealed class Honey : CompositeI
{
    public override CompositeIType Type => CompositeIType.Honey;
}
