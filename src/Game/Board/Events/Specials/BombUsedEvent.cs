/*
 * Tells listeners which bomb went into action, with its data, slot and item fixed at construction;
 * IsConsumed alone stays writable.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A bomb has been used.</summary>
[PublicAPI]
public struct BombUsedEvent(BombData bombData, int slot, Item item) : IEvent
{
    public bool IsConsumed { get; set; }

    public BombData BombData { get; } = bombData;

    public int Slot { get; } = slot;

    public Item Item { get; } = item;
}
