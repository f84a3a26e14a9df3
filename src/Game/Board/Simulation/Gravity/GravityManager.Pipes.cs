using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <content>
/// Pipes: runs of missing slots in a column that items fall through. An item enters only when the column below has room for it,
/// so that none stays inside.
/// </content>
public sealed partial class GravityManager
{
    private const BoardFlags PipeFlags = BoardFlags.DisableLink | BoardFlags.DisableDefaultAction | BoardFlags.DisableInput;

    private readonly HashSet<int> m_pipePreventedChains = [];

    public bool IsPipe(int cellIndex) => m_boardManager.GetSlotFallThrough(cellIndex);

    /// <summary>Whether the cell belongs to a pipe or lies right below one.</summary>
    public bool IsPipeOrExit(int cellIndex) => IsPipe(cellIndex) || (cellIndex + Width < SlotCount && IsPipe(cellIndex + Width));

    /// <summary>Keeps the chain where it can be matched. One that is kept out twice is let in by the first who allows it.</summary>
    public DisposablePreventChainEnterPipeAction PreventChainEnterPipe(int targetChain)
    {
        m_pipePreventedChains.Add(targetChain);
        return new DisposablePreventChainEnterPipeAction(targetChain, Session);
    }

    public void AllowChainEnterPipe(int targetChain)
    {
        if (m_pipePreventedChains.Remove(targetChain))
            TriggerScan();
    }

    /// <summary>How many more items the pipe would take in now. Pipes count from the board's last slot backwards.</summary>
    [PublicAPI]
    public int GetPipeCapacity(int pipeIndex)
    {
        int top = Enumerable.Range(0, SlotCount).Reverse().Where(slot => IsPipe(slot) && (slot + Width >= SlotCount || !IsPipe(slot + Width)))
            .ElementAt(pipeIndex);
        return GetRoomBelowPipe(top);
    }

    /// <summary>Writes 0 for each slot of the level, 2 for those of pipes and 1 for the others.</summary>
    /// <exception cref="InvalidOperationException">The span has not one entry a slot.</exception>
    [PublicAPI]
    public void GetGravityMap(Span<int> map)
    {
        if (map.Length != SlotCount)
            throw new InvalidOperationException("Map length mismatch");
        for (int slot = 0; slot < map.Length; slot++)
            map[slot] = m_boardManager.GetSlotEnabled(slot) ? 0 : IsPipe(slot) ? 2 : 1;
    }

    private void PreparePipes()
    {
        for (int slot = 0; slot < SlotCount; slot++)
        {
            if (!IsPipe(slot))
                continue;
            m_boardManager.AddFlags(slot, PipeFlags);
            if (slot < Width)
                ReportMissingExit(slot);
        }
    }

    private void ReportMissingExit(int bottom)
    {
        int top = bottom;
        while (top + Width < SlotCount && IsPipe(top + Width))
            top += Width;
        Vector2Int cell = ToCoord(top);
        Log.Exception(new InvalidOperationException($"No exit found for pipe at {cell.X},{cell.Y}"), this);
    }

    private bool IsPrevented(Item item, int target) =>
        m_pipePreventedChains.Contains(item.Chain) && m_boardManager.AnyFlags(target, BoardFlags.DisableLink);

    /// <summary>How many items that enter the pipe at its top would come out again without much of a wait.</summary>
    private int GetRoomBelowPipe(int slot)
    {
        int length = 0;
        int load = 0;
        for (; slot >= 0 && IsPipe(slot); slot -= Width)
        {
            length++;
            load += IsTaken(slot) ? 1 : 0;
        }

        int emptyCount = 0;
        for (int depth = 0; slot >= 0 && m_boardManager.GetSlotEnabled(slot) && !IsBlocking(slot); slot -= Width, depth++)
        {
            if (!IsTaken(slot))
                emptyCount++;
            else if (!HasFallingItem(slot))
                break;
            // Those on top of the gap have to fall first.
            if (emptyCount == 0 && depth >= length)
                break;
        }

        return emptyCount - load;
    }

    private bool IsTaken(int slot) => m_boardManager.CollidesWith(slot, CollisionLayer.Default);
}
