using Tallbrook.Board.Model;

namespace Tallbrook.Board.Match;

/// <summary>Plays what the match logic waits for.</summary>
public sealed partial class MatchVfxModule : GameSystemModule<MatchManager>;
