namespace Tallbrook.Board.Model.Components;

/// <summary>Locked items in one frame. Each hit opens a lock.</summary>
public sealed class LockObstacle : CompositeI
{
    public override CompositeIType Type => CompositeIType.Lock;
}
