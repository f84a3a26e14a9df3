using Tallbrook.Board.Model;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Match;

/// <content>The animations of matches.</content>
public sealed partial class MatchVfxModule
{
    /// <summary>Takes the graphics of the matched items over. Ends when the match logic can go on.</summary>
    /// <param name="cellIndices">Copied; the caller keeps the list.</param>
    /// <param name="chainId">The chain of the item at the match cell.</param>
    public Promise ExecuteMatchVfxAsync(MatchShape shape, UList<int> cellIndices, int matchCell, bool autoMatch, int chainId) =>
        throw new NotImplementedException();

    public Promise AnimateRewardAsync(Item rewardItem) => throw new NotImplementedException();
}
