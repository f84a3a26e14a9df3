namespace Tallbrook.Board.View;

/// <summary>Draws the frame around the board's cells.</summary>
public sealed class BoardBorderRenderer : BoardSceneComponent<BoardBorderRenderer>
{
    /// <summary>Draws the frame of the running session's board in place of the one before.</summary>
    public void GenerateBorders() => throw new NotImplementedException();

    public void Clear() => throw new NotImplementedException();
}
