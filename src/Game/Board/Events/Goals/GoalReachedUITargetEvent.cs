using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A collected item has arrived at its counter.</summary>
public struct GoalReachedUITargetEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
