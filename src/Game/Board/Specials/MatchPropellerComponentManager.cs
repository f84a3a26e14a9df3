using Tallbrook.Board.Model;

namespace Tallbrook.Board.Specials;

/// <summary>Flies propellers. So far there are none.</summary>
public sealed class MatchPropellerComponentManager : GameSystem<MatchPropellerComponentManager>
{
    /// <summary>Whether any propeller is in the air.</summary>
    public bool HasActive() => false;
}
