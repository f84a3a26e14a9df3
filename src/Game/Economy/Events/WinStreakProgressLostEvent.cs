using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>The win streak has been broken.</summary>
public struct WinStreakProgressLostEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
