using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A bird has come one cell closer to the bottom.</summary>
public struct BirdFallStepEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
