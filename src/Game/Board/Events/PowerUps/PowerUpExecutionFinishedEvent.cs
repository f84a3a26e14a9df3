using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A power-up has got its target. Sent on the global bus.</summary>
public struct PowerUpExecutionFinishedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
