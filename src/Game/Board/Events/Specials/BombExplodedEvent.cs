using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A bomb has gone off.</summary>
public struct BombExplodedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
