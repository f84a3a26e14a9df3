using Tallbrook.Board.Model;

namespace Tallbrook.Board.Match;

/// <summary>Shuffles the board when no move is left.</summary>
public sealed class MatchStuckGuard : GameSystemModule<MatchManager>;
