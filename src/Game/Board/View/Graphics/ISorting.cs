namespace Tallbrook.Board.View;

/// <summary>A graphic that finds its place in the drawing order itself.</summary>
public interface ISorting
{
    void SetSorting(int layerId, int orderInLayer);
}
