namespace Tallbrook.Board.Match;

/// <content>What a swipe does.</content>
public sealed partial class MatchLogicModule
{
    /// <summary>Decides at once and lets the animations and matches run on.</summary>
    /// <param name="i0">Where the swipe began.</param>
    /// <param name="x1">The column that it points to, which may lie beside the board.</param>
    /// <param name="y1">The row that it points to.</param>
    public SwapResult TryExecuteSwap(int i0, int x1, int y1) => throw new NotImplementedException();
}
