namespace Tallbrook.Board.Composite;

/// <summary>Pieces of one chain in one box. Each hit frees a piece.</summary>
public sealed class CollectiveObstacle : CompositeI
{
    public override CompositeIType Type => CompositeIType.Collective;
}
