using Tallbrook.Board.Match;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A swap is refused or undone.</summary>
public struct MatchSwapFailEvent(SwapResult result) : IEvent
{
    public bool IsConsumed { get; set; }

    public SwapResult Result { get; } = result;
}
