using Tallbrook.Board.Model;

namespace Tallbrook.Board.View;

/// <summary>Keeps the frame around the board's cells.</summary>
public sealed class BoardRenderController : GameSystem<BoardRenderController>;
