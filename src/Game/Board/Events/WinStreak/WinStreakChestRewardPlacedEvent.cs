using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A reward of the win streak has reached its cell.</summary>
public struct WinStreakChestRewardPlacedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
