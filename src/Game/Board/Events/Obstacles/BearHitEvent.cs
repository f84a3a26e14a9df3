using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A group of bear boxes was hit.</summary>
public struct BearHitEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
