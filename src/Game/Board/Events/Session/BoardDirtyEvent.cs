using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Something on the board has changed.</summary>
public record struct BoardDirtyEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
