/*
 * Animates the graphics of swapped items for four outcomes: the swap holds, it is undone, it is
 * blocked, or one special piece moves onto another. No item changes its slot here; positions are
 * tweened directly or through offsets. The public methods start their tweens, await them through
 * the session and then take their temporary offsets back. When a wait returns false, they leave at
 * once and touch no graphic any more. AnimateSwapFail also runs AnimateSortingAsync beside its own
 * tweens, which changes the drawing order at half time.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <content>The animations of swaps. The first cell is always the one where the swipe began.</content>
public sealed partial class MatchVfxModule
{
    /// <summary>
    /// Also the time of a one-way swap.
    /// </summary>
    [Designer(Min = 0)]
    private float m_swapSuccessDuration = 0.2f;

    [Designer]
    private EaseSelector m_swapSuccessEase = EaseSelector.Default;

    /// <summary>Of the item that was swiped.</summary>
    [Designer]
    private EaseSelector m_swapSuccessScaleEase = EaseSelector.Default;

    /// <summary>Of the item that makes room.</summary>
    [Designer]
    private EaseSelector m_swapSuccessScaleReverseEase = EaseSelector.Default;

    /// <summary>
    /// Replaces m_swapSuccessEase for the movement of special pieces. Their scale keeps the eases
    /// above.
    /// </summary>
    [Designer]
    private EaseSelector m_swapSuccessBoosterEase = EaseSelector.Default;

    /// <summary>
    /// Applies to both items, in swaps that hold and in those that are undone.
    /// </summary>
    [Designer(Min = 0)]
    private float m_scaleMultiplier = 1.1f;

    /// <summary>
    /// Used when the caller of AnimateSwapOneWay names no ease.
    /// </summary>
    [Designer]
    private EaseSelector m_swapOneWayEase = EaseSelector.Default;

    /// <summary>
    /// Covers the way out and back. The drawing order is switched at half of it, after 0.2 of 0.4
    /// seconds, so the ease should turn around there.
    /// </summary>
    [Designer(Min = 0)]
    private float m_swapFailDuration = 0.4f;

    /// <summary>Has to lead back to the start, as the other eases of undone and blocked swaps.</summary>
    [Designer]
    private EaseSelector m_swapFailEase = EaseSelector.Default;

    /// <summary>Of the item that was swiped.</summary>
    [Designer]
    private EaseSelector m_swapFailScaleEase = EaseSelector.Default;

    /// <summary>Of its neighbour.</summary>
    [Designer]
    private EaseSelector m_swapFailScaleReverseEase = EaseSelector.Default;

    [Designer(Min = 0)]
    private float m_swapBlockedDuration = 0.4f;

    [Designer]
    private EaseSelector m_swapBlockedEase = EaseSelector.Default;

    [Designer]
    private EaseSelector m_swapBlockedScaleEase = EaseSelector.Default;

    /// <summary>The share of the way that a blocked item makes.</summary>
    [Designer(Min = 0)]
    private float m_swapBlockedPosMultiplier = 0.15f;

    /// <summary>How far a blocked item is squashed along its way.</summary>
    [Designer(Min = 0.01)]
    private float m_swapBlockedScaleMultiplier = 0.8f;

    /// <summary>The items have changed places already.</summary>
    public async Promise AnimateSwapSuccess(int cell0, int cell1)
    {
        GameSession session = Session;
        GraphicManager graphics = session.GraphicManager;
        ShowMatchSlashParticle(cell0, cell1);
        // The swiped item is found at cell1, because the board has changed already.
        OffsetHandle lift = TryGetGraphic(cell1, out GraphicHandle swiped)
            ? graphics.SortingOffset.Create(swiped, BoardOrder.Swapped)
            : default;
        // For the same reason cell0 now holds the item that makes room, and so it gets the reverse
        // ease.
        TweenHandle move0 = StartSwapMove(cell0, m_swapSuccessScaleReverseEase, out OffsetHandle scale0);
        TweenHandle move1 = StartSwapMove(cell1, m_swapSuccessScaleEase, out OffsetHandle scale1);
        if (!await session.WaitAsync(move0) || !await session.WaitAsync(move1))
            return;
        graphics.ScaleOffset.TryRemove(scale0);
        graphics.ScaleOffset.TryRemove(scale1);
        graphics.SortingOffset.TryRemove(lift);
    }

    /// <summary>The items are back in their places already.</summary>
    public async Promise AnimateSwapFail(int cell0, int cell1)
    {
        GameSession session = Session;
        GraphicManager graphics = session.GraphicManager;
        Vector3 place0 = session.BoardViewManager.GetSlotWorldPosition(cell0);
        Vector3 place1 = session.BoardViewManager.GetSlotWorldPosition(cell1);
        // These stay default for an item that isn't there, so that one pair of waits serves all
        // cases.
        TweenHandle move0 = default;
        TweenHandle move1 = default;
        OffsetHandle scale0 = default;
        OffsetHandle scale1 = default;
        // Looked up before the swiped item, as AnimateSortingAsync needs both graphics. Without a
        // neighbour the swiped item makes its way alone.
        bool hasNeighbour = TryGetGraphic(cell1, out GraphicHandle graphic1);
        if (TryGetGraphic(cell0, out GraphicHandle graphic0))
        {
            ShowMatchSlashParticle(cell0, cell1);
            AnimateSortingAsync(graphic0, graphic1).Forget();
            move0 = graphics.AnimatePosition(graphic0, place1, m_swapFailDuration, m_swapFailEase);
            graphics.AnimateScaleByOffset(graphic0, new Vector2(m_scaleMultiplier), m_swapFailDuration, m_swapFailScaleEase, out scale0);
        }

        if (hasNeighbour)
        {
            move1 = graphics.AnimatePosition(graphic1, place0, m_swapFailDuration, m_swapFailEase);
            graphics.AnimateScaleByOffset(graphic1, new Vector2(m_scaleMultiplier), m_swapFailDuration, m_swapFailScaleReverseEase, out scale1);
        }

        if (!await session.WaitAsync(move0) || !await session.WaitAsync(move1))
            return;
        graphics.ScaleOffset.TryRemove(scale0);
        graphics.ScaleOffset.TryRemove(scale1);
        // Puts the items exactly on their places, whatever value the ease has ended on.
        if (graphic0.IsValid)
            graphics.SetPosition(graphic0, place0);
        if (graphic1.IsValid)
            graphics.SetPosition(graphic1, place1);
    }

    /// <param name="x1">The column that the swipe points to, which may lie beside the board.</param>
    /// <param name="y1">The row that the swipe points to.</param>
    public async Promise AnimateSwapBlocked(Item item0, int x1, int y1)
    {
        GameSession session = Session;
        BoardManager board = session.BoardManager;
        GraphicManager graphics = session.GraphicManager;
        int cell0 = item0.Address.Slot;
        Vector2Int from = System.ToCoord(cell0);
        // The way in cells. A swipe from column 3 to column 4 gives (1, 0, 0), which the default
        // multiplier turns into a nudge of 0.15.
        Vector3 way = new(x1 - from.X, y1 - from.Y, 0f);
        float squash = m_swapBlockedScaleMultiplier;
        // The instability and the flags last as long as the animation and are taken back on the
        // early return too. A swipe that points beside the board has no second cell to flag.
        using (session.StabilityManager.AddInstability(this))
        using (board.AddFlags(cell0, BoardFlags.DisableLink))
        using (System.ToIndex(x1, y1, out int cell1) ? board.AddFlags(cell1, BoardFlags.DisableLink) : default)
        {
            GraphicHandle graphic = graphics.GetOwnedHandle(item0);
            OffsetHandle lift = graphics.SortingOffset.Create(graphic, BoardOrder.Swapped);
            TweenHandle move = graphics.AnimatePositionByOffset(
                graphic, Vector3.Zero, way * m_swapBlockedPosMultiplier, m_swapBlockedDuration, m_swapBlockedEase, out OffsetHandle nudge);
            // Squashes along the way and stretches across it by the reciprocal, which keeps the
            // area: 0.8 gives (0.8, 1.25) for a sideways swipe and (1.25, 0.8) for a vertical one.
            // Because of the division the multiplier must not be 0.
            TweenHandle resize = graphics.AnimateScaleByOffset(
                graphic,
                way.X == 0f ? new Vector2(1f / squash, squash) : new Vector2(squash, 1f / squash),
                m_swapBlockedDuration,
                m_swapBlockedScaleEase,
                out OffsetHandle scale);
            if (!await session.WaitAsync(move) || !await session.WaitAsync(resize))
                return;
            graphics.PositionOffset.TryRemove(nudge);
            graphics.ScaleOffset.TryRemove(scale);
            graphics.SortingOffset.TryRemove(lift);
        }
    }

    /// <summary>Moves one special piece onto the other. In the board it stays where it is.</summary>
    public async Promise AnimateSwapOneWay(Item item, int targetCell, JTEase? ease = null)
    {
        if (!item.IsValid)
        {
            Log.Error("Item is not valid.");
            return;
        }

        GameSession session = Session;
        GraphicManager graphics = session.GraphicManager;
        GraphicHandle graphic = graphics.GetOwnedHandle(item);
        ShowMatchSlashParticle(item.Address.Slot, targetCell);
        // The graphic is lifted for the flight and then left at the target cell. Nothing here
        // brings it back to the slot of its item.
        OffsetHandle lift = graphics.SortingOffset.Create(graphic, BoardOrder.Merging);
        if (await session.WaitAsync(graphics.AnimatePosition(graphic, targetCell, m_swapSuccessDuration, ease ?? m_swapOneWayEase)))
            graphics.SortingOffset.TryRemove(lift);
    }

    /// <summary>
    /// False if the cell is empty or its item owns no graphic. The handle is then default, so
    /// AnimateSwapFail can test IsValid later.
    /// </summary>
    private bool TryGetGraphic(int cell, out GraphicHandle graphic)
    {
        graphic = default;
        return Session.BoardManager.TryGetItem(cell, Layer.Default, out Item item) && Session.GraphicManager.TryGetOwnedHandle(item, out graphic);
    }

    /// <summary>Moves the item of the cell to where it belongs now, if there is one.</summary>
    private TweenHandle StartSwapMove(int cell, JTEase scaleEase, out OffsetHandle scale)
    {
        scale = default;
        if (!Session.BoardManager.TryGetItem(cell, Layer.Default, out Item item))
            return default;
        GraphicManager graphics = Session.GraphicManager;
        // Unlike TryGetGraphic, this expects the item to own its graphic.
        GraphicHandle graphic = graphics.GetOwnedHandle(item);
        graphics.AnimateScaleByOffset(graphic, new Vector2(m_scaleMultiplier), m_swapSuccessDuration, scaleEase, out scale);
        EaseSelector ease = item.Flags.ContainsAny(BoardFlags.Booster) ? m_swapSuccessBoosterEase : m_swapSuccessEase;
        // The board is ahead of the graphics, so the target is the cell in which the item already
        // is.
        return graphics.AnimatePosition(graphic, cell, m_swapSuccessDuration, ease);
    }

    /// <summary>Lets the refused item pass before its neighbour on the way out and behind it on the way back.</summary>
    private async Promise AnimateSortingAsync(GraphicHandle graphic, GraphicHandle neighbour)
    {
        GameSession session = Session;
        SortingOffsetManager sorting = session.GraphicManager.SortingOffset;
        // In one layer only the orders count.
        int layerDifference = neighbour.IsValid ? GetSortingLayer(neighbour) - GetSortingLayer(graphic) : 0;
        // Raises the item in the lower layer to the layer of the other, as orders don't count
        // across layers. With the swiped item in layer 2 and its neighbour in layer 5, the swiped
        // one is raised by 3; the other way round, the neighbour is.
        OffsetHandle layerOffset = layerDifference == 0
            ? default
            : sorting.Create(layerDifference > 0 ? graphic : neighbour, new SortingOffsetValue(Math.Abs(layerDifference), 0));
        OffsetHandle orderOffset = sorting.Create(graphic, BoardOrder.Refused);
        if (!await session.WaitAsync(m_swapFailDuration / 2f))
            return;
        // Turns the sign around for the way back. The graphic may have gone during the wait, and
        // its offset with it.
        if (sorting.IsValid(orderOffset))
            sorting.SetValue(orderOffset, new SortingOffsetValue(0, -BoardOrder.Refused.OrderOffset));
        if (!await session.WaitAsync(m_swapFailDuration / 2f))
            return;
        sorting.TryRemove(orderOffset);
        sorting.TryRemove(layerOffset);
    }

    /// <summary>
    /// Adds the offset that is already on the graphic to its base layer. AnimateSortingAsync
    /// therefore has to ask before it creates offsets of its own.
    /// </summary>
    private int GetSortingLayer(GraphicHandle handle)
    {
        ref Graphic graphic = ref Session.GraphicManager.GetGraphic(handle);
        return graphic.BaseSortingLayerValue + graphic.SortingLayerValueOffset;
    }
}
