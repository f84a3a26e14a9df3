using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A group of bear boxes has burst.</summary>
public struct BearBoxExplodedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
