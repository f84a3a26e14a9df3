/*
 * Lays jelly in response to matches, boosters, power-ups and other damage, once the bare cells
 * have been counted. InitializationCompletedEvent does the counting; before it the count is 0 or
 * less, so IsSpreading holds the spreading back. The handlers then decide whether jelly comes
 * along, mostly by looking for it in the source cells or on the way to the target, and leave it to
 * CreateJellyGraphic to pass over cells that can't be covered.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Ui.Events;

namespace Tallbrook.Board.Composite;

/// <content>What carries jelly.</content>
public sealed partial class JellyObstacleController :
    IEventHandler<InitializationCompletedEvent>,
    IEventHandler<AutoMatchCompletedEvent>,
    IEventHandler<ManualMatchCompletedEvent>,
    IEventHandler<BoosterPreApplyEvent>,
    IEventHandler<BeforeBoardDamageAppliedEvent>,
    IEventHandler<PowerUpBoardDamageEvent>
{
    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializationCompletedEvent>(this);
        eventManager.AddListener<AutoMatchCompletedEvent>(this);
        eventManager.AddListener<ManualMatchCompletedEvent>(this);
        eventManager.AddListener<BoosterPreApplyEvent>(this);
        eventManager.AddListener<BeforePropellerHitEvent>(this);
        eventManager.AddListener<BeforeBoardDamageAppliedEvent>(this);
        eventManager.AddListener<ZeplinTargetedEvent>(this);
        eventManager.AddListener<PowerUpBoardDamageEvent>(this);
    }

    /// <summary>Covers the cells of a match that lies on jelly or was swapped from it.</summary>
    public void FillOnMatch(ReadOnlySpan<int> cells, ReadOnlySpan<int> originCells, bool forceToFill)
    {
        if (!IsSpreading || !(forceToFill || AnyJellyCell(cells) || AnyJellyCell(originCells)))
            return;
        // One jelly cell is enough for the whole match. Cells that are blocked, disabled or
        // covered already are left out by CreateJellyGraphic.
        foreach (int cell in cells)
            CreateJellyGraphic(cell);
    }

    public void OnEventReceived(ref InitializationCompletedEvent evt)
    {
        BoardManager board = Session.BoardManager;
        int[] cells =
        [
            .. Enumerable.Range(0, SlotCount).Where(cell =>
                board.GetSlotEnabled(cell) && !(board.TryGetItem(cell, Layer.Foreground, out Item item) && IsNotMovable(item))),
        ];
        m_hasInitied = cells.Any(cell => board.AnyItemFlags(cell, BoardFlags.Jelly));
        // Cover has already taken one off for each cell of the level's own jelly: with 10 of them
        // and 64 open cells, -10 + 64 leaves 54. Without jelly, -1 keeps IsSpreading false.
        m_requiredJellyCount = m_hasInitied ? m_requiredJellyCount + cells.Length : -1;
        if (m_hasInitied)
            UpdateGoalCounter();
    }

    public void OnEventReceived(ref AutoMatchCompletedEvent evt)
    {
        if (IsSpreading)
            FillOnMatch(evt.Cells.AsSpan(), evt.OriginIndices, forceToFill: false);
    }

    public void OnEventReceived(ref ManualMatchCompletedEvent evt)
    {
        if (IsSpreading)
            FillOnMatch(evt.Cells.AsSpan(), evt.OriginIndices, forceToFill: false);
    }

    public void OnEventReceived(ref BoosterPreApplyEvent evt)
    {
        if (!IsSpreading || evt.SourceIndices is null)
            return;
        // Asked before the loop lays new jelly. If false, a cell needs jelly on its way from the
        // origin: with the origin in column 2 and jelly in column 4 of the same row, column 6 is
        // covered and column 3 is not.
        bool isFromJelly = AnyJellyCell(evt.SourceIndices);
        foreach (int cell in evt.Cells)
            CreateJellyGraphic(evt.Origin, cell, isFromJelly);
    }

    public void OnEventReceived(ref BeforeBoardDamageAppliedEvent evt)
    {
        if (IsSpreading && AnyJellyCell(evt.SourceCellIndices))
            CreateJellyGraphic(evt.TargetCellIndex);
    }

    /// <summary>Power-ups bring their jelly along.</summary>
    public void OnEventReceived(ref PowerUpBoardDamageEvent evt)
    {
        if (IsSpreading && evt.Cell >= 0)
            CreateJellyGraphic(evt.Cell);
        // FillOnMatch asks IsSpreading again, as the single cell above may have been the last bare
        // one.
        if (evt.Cells.IsValid)
            FillOnMatch(evt.Cells.AsSpan(), [], forceToFill: true);
    }
}
