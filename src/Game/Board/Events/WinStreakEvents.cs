using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The chest of the win streak closes.</summary>
public struct WinStreakChestCloseEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A reward flies out of the chest of the win streak.</summary>
public struct WinStreakChestFlyEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The chest of the win streak opens.</summary>
public struct WinStreakChestOpenEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>A reward of the win streak has reached its cell.</summary>
public struct WinStreakChestRewardPlacedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The win streak has been broken.</summary>
public struct WinStreakProgressLostEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
