using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player tapped while a cascade ran.</summary>
public struct TapDuringCascadeEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
