namespace Tallbrook.Board.Composite;

/// <summary>Locked items in one frame. Each hit opens a lock.</summary>
public sealed class LockObstacle : CompositeI
{
    public override CompositeIType Type => CompositeIType.Lock;
}
