using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>Asks the items of the slot to act, from the top one down.</summary>
public struct InteractSlotCommand(int slot, bool isInternal, bool delayed) : IEvent
{
    public bool IsConsumed { get; set; }

    public int Slot { get; } = slot;

    public bool IsInternal { get; } = isInternal;

    public bool Delayed { get; } = delayed;

    public CommandResult Result { get; set; }
}
