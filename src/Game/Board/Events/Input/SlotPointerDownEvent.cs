using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player pressed a slot.</summary>
public struct SlotPointerDownEvent(int slot) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Slot { get; } = slot;
}
