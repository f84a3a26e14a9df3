namespace Tallbrook.Board.Match;

/// <summary>What became of a swipe.</summary>
public enum SwapResult
{
    /// <summary>There was nothing to swap.</summary>
    None = 0,
    Success = 10,

    /// <summary>Nothing matched; the swap is undone.</summary>
    Fail = 20,
    Blocked = 30,
}
