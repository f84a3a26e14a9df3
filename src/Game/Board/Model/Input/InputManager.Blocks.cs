using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <content>What keeps the player off the board and off single slots.</content>
public sealed partial class InputManager : IEventHandler<InitializeBoardPlayableEvent>
{
    private readonly List<object> m_inputBlockers = new(8);
    private int[] m_slotInputDisables = [];
    private int[] m_slotLinkDisables = [];

    /// <summary>Whether nobody blocks the board.</summary>
    public bool InputEnabled => m_inputBlockers.Count == 0;

    /// <summary>Who keeps the player off the board now.</summary>
    internal IReadOnlyList<object> InputBlockers => m_inputBlockers;

    /// <summary>The player can play.</summary>
    public void OnEventReceived(ref InitializeBoardPlayableEvent evt) => InitializeBlock(false);

    /// <summary>Keeps the player off the board until it is playable, or lets him on.</summary>
    public void InitializeBlock(bool blocked)
    {
        if (blocked)
            BlockInput(this);
        else
            UnblockInput(this);
    }

    /// <summary>Keeps the player off the board. Each blocker counts once, however often it asks.</summary>
    /// <returns>Does nothing if the blocker was there already.</returns>
    public DisposableInputBlocker BlockInput(object blocker)
    {
        if (m_inputBlockers.Contains(blocker))
            return default;
        m_inputBlockers.Add(blocker);
        m_viewManager.SetInputEnabled(false);
        if (m_dragActive && m_draggedSlot is { } dragged)
            OnEndDrag(dragged, dragged);
        return new DisposableInputBlocker(Session, blocker);
    }

    public void UnblockInput(object blocker)
    {
        if (m_inputBlockers.Remove(blocker))
            m_viewManager.SetInputEnabled(InputEnabled);
    }

    /// <summary>The slot takes no input until it has been enabled as often.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The board has no such slot.</exception>
    public void DisableSlotInput(int slot) => GetCounter(m_slotInputDisables, slot)++;

    /// <returns>Whether the slot is free again.</returns>
    /// <inheritdoc cref="DisableSlotInput"/>
    public bool EnableSlotInput(int slot) => Enable(ref GetCounter(m_slotInputDisables, slot));

    public bool IsSlotInputEnabled(int slot) => IsEnabledSlot(m_slotInputDisables, slot);

    /// <inheritdoc cref="DisableSlotInput"/>
    [PublicAPI]
    public void DisableSlotLink(int slot) => GetCounter(m_slotLinkDisables, slot)++;

    /// <inheritdoc cref="EnableSlotInput"/>
    [PublicAPI]
    public bool EnableSlotLink(int slot) => Enable(ref GetCounter(m_slotLinkDisables, slot));

    public bool IsSlotLinkEnabled(int slot) => IsEnabledSlot(m_slotLinkDisables, slot);

    private static ref int GetCounter(int[] counters, int slot)
    {
        if ((uint)slot >= (uint)counters.Length)
            throw new ArgumentOutOfRangeException(nameof(slot), "Slot index is out of range");
        return ref counters[slot];
    }

    private static bool Enable(ref int counter)
    {
        counter = Math.Max(counter - 1, 0);
        return counter == 0;
    }

    private bool IsEnabledSlot(int[] counters, int slot) =>
        GetCounter(counters, slot) == 0 && !Session.BoardManager.AnyFlags(slot, BoardFlags.DisableInput);
}
