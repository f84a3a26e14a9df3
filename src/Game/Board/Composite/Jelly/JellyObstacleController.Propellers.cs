/*
 * Steers propellers towards cells that still lack jelly, by raising the additional priorities that
 * come with the hit event. Cells that a zeplin has targeted are remembered and get no extra. The
 * priorities of the last propeller handled here are kept for the debug grid.
 */
using System.Globalization;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Specials;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <content>Propellers that carry jelly look for bare cells.</content>
public sealed partial class JellyObstacleController : IDebugGridSource, IEventHandler<BeforePropellerHitEvent>, IEventHandler<ZeplinTargetedEvent>
{
    private readonly List<float> m_lastPriorities = [];

    /// <summary>They are as good as covered.</summary>
    private readonly HashSet<int> m_zeplinTargets = [];

    [Designer]
    private float m_extraPropellerPriority;

    public Vector2Int GetDebugGridSize() => new(Width, Height);

    /// <summary>
    /// Until a propeller has been handled the list is empty, and no cell has a text.
    /// </summary>
    public string? GetDebugText(int i) => i < m_lastPriorities.Count ? m_lastPriorities[i].ToString(CultureInfo.InvariantCulture) : null;

    public Color? GetDebugColor(int i) => i < m_lastPriorities.Count ? MatchPropellerComponentManager.MapValueToColor(m_lastPriorities[i]) : null;

    public void OnEventReceived(ref BeforePropellerHitEvent evt)
    {
        // A propeller index of -1 is let through without asking its cells for jelly.
        if (!IsSpreading || (evt.PropellerIndex != -1 && !AnyJellyCell(evt.PropellerCells)))
            return;
        Span<float> priorities = evt.AdditionalPriorities.AsSpan();
        for (int cell = 0; cell < priorities.Length; cell++)
        {
            // Adds to what the cell already has, so priorities set by other listeners remain.
            if (!IsJellyCell(cell) && !m_zeplinTargets.Contains(cell) && IsOpen(cell))
                priorities[cell] += m_extraPropellerPriority;
        }

        m_lastPriorities.Clear();
        m_lastPriorities.AddRange(priorities);
    }

    public void OnEventReceived(ref ZeplinTargetedEvent evt)
    {
        if (!IsSpreading || !evt.TargetCellIndex.IsValid)
            return;
        foreach (int cell in evt.TargetCellIndex.AsSpan())
        {
            if (!Session.BoardManager.AnyItemFlags(cell, BoardFlags.Obstacle))
                m_zeplinTargets.Add(cell);
        }
    }

    /// <summary>
    /// Stricter than CanCover, which accepts the obstacles that jelly may lie under: here an
    /// obstacle of whatever chain closes the cell. An enabled cell without items is open.
    /// </summary>
    private bool IsOpen(int cell)
    {
        foreach (Item item in Session.BoardManager.GetSlotItems(cell))
        {
            if (item.Flags.ContainsAny(BoardFlags.Obstacle) || IsNotMovable(item))
                return false;
        }

        return Session.BoardManager.GetSlotEnabled(cell);
    }
}
