/*
 * Draws the plate under one chain's locks and keeps opened locks in view until the whole group
 * goes. The controller calls Draw after the items are added, then, for each lock taken out,
 * KeepOpened with the graphic the item gave up, followed by ShakeRemainingItems. ReleaseLook ends
 * it by giving back the opened graphics and the plate pieces, which no item owns.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Composite;

/// <summary>The locks of one chain on their plate.</summary>
public sealed class LockObstacleGroup(GameSession session, int chain) : ChainGroup(session, chain)
{
    private const int LockOrder = 2;

    private readonly SpriteRendererPool m_pool = session.SceneDependencyContainer.Resolve<SpriteRendererPool>();
    private readonly List<SpriteMeshRenderer> m_slotBGRenderers = [];
    private readonly List<GraphicHandle> m_openedGraphics = [];

    public override int GraphicCount => m_openedGraphics.Count;

    public IEnumerable<int> GetNonPlaceHolderItemSlots() => Items.Select(static item => item.Address.Slot);

    public void Draw(RuleTile ruleTile, Material? material, Func<Sprite?, int> getSortingOrder)
    {
        SetOrderOfItems(LockOrder);
        BoardManager board = Session.BoardManager;
        // One entry per slot of the board, 1 where this group has a cell and 0 elsewhere; the rule
        // tile picks each piece's picture from it.
        int[] grid = new int[board.SlotCount];
        foreach (int slot in Slots)
            grid[slot] = 1;
        // A second loop, since GetSprite is given the whole grid and every cell of the group must
        // be marked before the first piece is chosen.
        foreach (int slot in Slots)
        {
            SpriteMeshRenderer piece = m_pool.Rent();
            m_slotBGRenderers.Add(piece);
            piece.Sprite = ruleTile.GetSprite(grid, board.Width, board.Height, board.ToCoord(slot));
            piece.TemplateMaterial = material;
            SortingUtility.SetSorting(piece, SortingUtility.BoardForeground, getSortingOrder(piece.Sprite));
            piece.Transform.Position = Session.BoardViewManager.GetSlotWorldPosition(slot);
        }
    }

    /// <summary>Lets the lock spring open. Its graphic goes with the group.</summary>
    public void KeepOpened(GraphicHandle graphic)
    {
        // A graphic without the behavior goes back at once: it never enters m_openedGraphics, so
        // ReleaseLook would not return it.
        if (!ObstacleGraphics.TryGet(graphic, out TargetObstacleBehavior? behavior))
        {
            Session.GraphicManager.ReleaseGraphic(graphic);
            return;
        }

        m_openedGraphics.Add(graphic);
        behavior.OnHit();
    }

    /// <summary>
    /// The hit lock is a placeholder by now and Items skips those, so just the locks that are still
    /// shut move.
    /// </summary>
    public void ShakeRemainingItems()
    {
        foreach (Item item in Items)
        {
            if (ObstacleGraphics.TryGet(item, out TargetObstacleBehavior? behavior))
                behavior.PlayNeighbourHitFeedback();
        }
    }

    public override void ReleaseLook()
    {
        foreach (GraphicHandle graphic in m_openedGraphics)
            Session.GraphicManager.ReleaseGraphic(graphic);
        m_openedGraphics.Clear();
        foreach (SpriteMeshRenderer piece in m_slotBGRenderers)
            m_pool.Release(piece);
        m_slotBGRenderers.Clear();
    }
}
