namespace Tallbrook.Board.Composite;

/// <summary>Spreads with the matches that touch it.</summary>
public sealed class Jelly : CompositeI
{
    public override CompositeIType Type => CompositeIType.Jelly;
}
