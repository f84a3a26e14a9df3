using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A lollipop or its box was hit.</summary>
public struct LollipopDamagedEvent(bool isDestroyed) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsDestroyed { get; } = isDestroyed;
}
