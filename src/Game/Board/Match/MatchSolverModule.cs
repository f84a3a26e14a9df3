using Tallbrook.Board.Model;

namespace Tallbrook.Board.Match;

/// <summary>Finds the moves that the player could make.</summary>
public sealed class MatchSolverModule : GameSystemModule<MatchManager>
{
    /// <summary>The smallest patterns that one step turns into a match, in all directions.</summary>
    public IReadOnlyList<MatchShape> FundamentalShapes => throw new NotImplementedException();

    public bool AnySolutionExists() => throw new NotImplementedException();

    /// <summary>All moves, the best first. The module owns them until the next search.</summary>
    public IReadOnlyList<MatchSolution> GetAllSolutions() => throw new NotImplementedException();
}
