namespace Tallbrook.Board.View;

/// <summary>Compares handles by their places in the table of graphics.</summary>
public readonly struct GraphicHandleComparer : IEqualityComparer<GraphicHandle>
{
    public bool Equals(GraphicHandle x, GraphicHandle y) => x.Equals(y);

    public int GetHashCode(GraphicHandle handle) => handle.LocalId;
}
