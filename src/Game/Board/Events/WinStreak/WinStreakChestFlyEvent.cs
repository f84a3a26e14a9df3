using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A reward flies out of the chest of the win streak.</summary>
public struct WinStreakChestFlyEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
