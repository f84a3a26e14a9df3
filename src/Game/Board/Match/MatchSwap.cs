using Tallbrook.Board.Model;

namespace Tallbrook.Board.Match;

/// <summary>Two items that have changed places. The second one may be missing.</summary>
/// <param name="Cell0">Where the swipe began and the first item was.</param>
/// <param name="Matches">What the swap matches. The destination of each is where its reward is to stand.</param>
internal readonly record struct MatchSwap(int Cell0, int Cell1, Item Item0, Item Item1, List<MatchSolution> Matches);
