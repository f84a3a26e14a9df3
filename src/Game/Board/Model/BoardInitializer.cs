namespace Tallbrook.Board.Model;

/// <summary>Fills the board at the start, with a move to make and no match ready.</summary>
public sealed class BoardInitializer : GameSystem<BoardInitializer>;
