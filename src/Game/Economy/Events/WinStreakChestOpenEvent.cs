using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>The chest of the win streak opens.</summary>
public struct WinStreakChestOpenEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
