using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The cascade that the moves left had set off has ended.</summary>
public struct RemainingMovesCascadeEnded : IEvent
{
    public bool IsConsumed { get; set; }
}
