using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <content>How a match is carried out.</content>
public sealed partial class MatchLogicModule
{
    /// <summary>Ends when the matched items are gone and the reward has arrived.</summary>
    /// <param name="cellIndices">The module disposes the list.</param>
    /// <param name="matchCell">Where the reward is created.</param>
    /// <param name="autoMatch">Whether the match came about by itself.</param>
    /// <param name="originCells">The two swapped cells, or the one that was checked.</param>
    public Promise ExecuteMatch(MatchShape shape, UList<int> cellIndices, int matchCell, bool autoMatch, int[] originCells) =>
        throw new NotImplementedException();
}
