namespace Tallbrook.Board.Model;

/// <summary>Marks the parts of the board that a game mode lists.</summary>
public interface IGameSystem;
