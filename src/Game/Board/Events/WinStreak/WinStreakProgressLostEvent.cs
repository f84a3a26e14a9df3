using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The win streak has been broken.</summary>
public struct WinStreakProgressLostEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
