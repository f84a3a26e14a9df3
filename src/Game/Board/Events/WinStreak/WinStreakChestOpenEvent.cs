using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The chest of the win streak opens.</summary>
public struct WinStreakChestOpenEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
