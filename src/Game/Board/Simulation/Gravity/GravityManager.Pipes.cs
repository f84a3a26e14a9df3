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

    /// <summary>Whether an item that enters the pipe at its top will come out again without much of a wait.</summary>
    private bool HasRoomBelowPipe(int slot)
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
            if (emptyCount > load)
                return true;
            // Those on top of the gap have to fall first.
            if (emptyCount == 0 && depth >= length)
                break;
        }

        return false;
    }

    private bool IsTaken(int slot) => m_boardManager.CollidesWith(slot, CollisionLayer.Default);
}
