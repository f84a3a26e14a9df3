namespace Tallbrook.Board.Match;

/// <summary>Sees to it that the board always has a move.</summary>
public interface IStuckGuard;
