using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Everything that a light ball had turned into special pieces has been set off.</summary>
public struct LightBallConversionCompletedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
