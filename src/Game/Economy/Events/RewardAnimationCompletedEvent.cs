using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>All rewards have been shown and collected.</summary>
public struct RewardAnimationCompletedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
