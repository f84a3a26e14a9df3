using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The chest of the win streak closes.</summary>
public struct WinStreakChestCloseEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
