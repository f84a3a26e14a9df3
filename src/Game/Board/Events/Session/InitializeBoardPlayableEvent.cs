using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The board has slid in and the player may begin.</summary>
public struct InitializeBoardPlayableEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
