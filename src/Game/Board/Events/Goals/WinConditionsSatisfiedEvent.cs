using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>
/// All goals are done. Sent on the global bus, then on the board's, and again at every later arrival of a goal item.
/// </summary>
public struct WinConditionsSatisfiedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
