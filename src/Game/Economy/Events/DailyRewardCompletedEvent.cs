using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>The daily reward has been taken.</summary>
public struct DailyRewardCompletedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
