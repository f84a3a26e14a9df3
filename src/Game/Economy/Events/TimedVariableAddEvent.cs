using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>Lengthens the time for which something is free.</summary>
public struct TimedVariableAddEvent(TimedVariableType type, float duration) : IEvent
{
    public bool IsConsumed { get; set; }

    public TimedVariableType Type { get; } = type;

    /// <summary>In seconds.</summary>
    public float Duration { get; } = duration;
}
