namespace Tallbrook.Board.View;

/// <summary>Compares handles by their places in the table of graphics.</summary>
public sealed class GraphicHandleComparer : IEqualityComparer<GraphicHandle>
{
    public bool Equals(GraphicHandle x, GraphicHandle y) => x.LocalId == y.LocalId;

    public int GetHashCode(GraphicHandle handle) => handle.LocalId;
}
