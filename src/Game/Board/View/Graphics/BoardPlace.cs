namespace Tallbrook.Board.View;

/// <summary>A place in the drawing order of the board: a sorting layer and an order in it.</summary>
public readonly record struct BoardPlace(int Layer, int Order);
