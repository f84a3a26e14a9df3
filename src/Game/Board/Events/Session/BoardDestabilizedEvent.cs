using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Something on the board moves again.</summary>
public struct BoardDestabilizedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
