namespace Tallbrook.Board.View;

/// <summary>What the graphic manager keeps for each <see cref="GraphicHandle"/>.</summary>
public struct GraphicHandleData
{
    /// <summary>The graphic's place in the table of graphics.</summary>
    public int Id;
}
