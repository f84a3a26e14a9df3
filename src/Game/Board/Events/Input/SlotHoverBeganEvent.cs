using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The pointer came over a slot while another was pressed.</summary>
[PublicAPI]
public struct SlotHoverBeganEvent(int sourceSlot, int hoverSlot) : IEvent
{
    public bool IsConsumed { get; set; }

    public int SourceSlot { get; } = sourceSlot;

    public int HoverSlot { get; } = hoverSlot;
}
