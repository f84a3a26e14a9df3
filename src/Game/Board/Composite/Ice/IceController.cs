/*
 * Keeps three tile sheets and two masks in step with the ice items on the board. An item coming
 * alive gets its graphics, its own event listeners and its marks in the masks; its destruction
 * takes graphics and marks away. Thin ice is drawn in the level 1 sheet, thick ice in the level 2
 * sheet with an underlay beneath. A hit changes no graphics itself: it destroys the item and, for
 * thick ice, creates a thin one in its place, and the resulting events redraw the cell.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Composite;

/// <summary>Draws all ice as sheets without seams, thick ones on top of thin ones, and lets every hit break one level.</summary>
public sealed class IceController :
    GameSystem<IceController>,
    IObstacleHoldings,
    IEventHandler<ComponentAliveEvent<Ice>>,
    IEventHandler<ItemDestroyedEvent>,
    IEventHandler<LinkDamageEvent>,
    IEventHandler<BombDamageEvent>
{
    /// <summary>What is left of thick ice.</summary>
    [Designer]
    private ItemTemplateId m_level1TemplateId;

    [Designer]
    private RuleTile m_ruleTile = null!;

    /// <summary>The top of thick ice, if it has pictures of its own.</summary>
    [Designer]
    private RuleTile? m_level2RuleTile;

    [Designer]
    private Material? m_level1Material;

    [Designer]
    private Material? m_level2Material;

    private QuarterTiles m_lvl1Graphics = null!;
    private QuarterTiles m_lvl2Graphics = null!;
    /// <summary>
    /// Lies under thick ice and is fitted to the joint mask like the level 1 sheet, so thin and
    /// thick ice connect along their border.
    /// </summary>
    private QuarterTiles m_underlayGraphics = null!;

    /// <summary>Ice of either level.</summary>
    private int[] m_jointMask = [];
    /// <summary>
    /// Holds thick ice alone, so the upper sheet ends where thin ice begins.
    /// </summary>
    private int[] m_lvl2Mask = [];

    public int GraphicCount => m_lvl1Graphics.GraphicCount + m_lvl2Graphics.GraphicCount + m_underlayGraphics.GraphicCount;

    /// <summary>Matches beside ice pass it by.</summary>
    public static bool CanReceiveLinkDamage(in LinkDamageEvent evt) => evt.OriginSlot == evt.TargetSlot;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_lvl1Graphics = new QuarterTiles(session, m_ruleTile, BoardOrder.Ice, m_level1Material);
        m_lvl2Graphics = new QuarterTiles(session, m_level2RuleTile ?? m_ruleTile, BoardOrder.ThickIce, m_level2Material);
        m_underlayGraphics = new QuarterTiles(session, m_ruleTile, BoardOrder.Ice, m_level1Material);
        m_jointMask = new int[QuarterTiles.PerCell * SlotCount];
        m_lvl2Mask = new int[QuarterTiles.PerCell * SlotCount];
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<ComponentAliveEvent<Ice>>(this);
    }

    /// <inheritdoc cref="QuarterTiles.GetGraphics"/>
    [PublicAPI]
    public Span<GraphicHandle> GetLevel1Graphics(int cell, Span<GraphicHandle> handles) => m_lvl1Graphics.GetGraphics(cell, handles);

    /// <inheritdoc cref="QuarterTiles.GetGraphics"/>
    public Span<GraphicHandle> GetLevel2Graphics(int cell, Span<GraphicHandle> handles) => m_lvl2Graphics.GetGraphics(cell, handles);

    /// <inheritdoc cref="QuarterTiles.GetGraphics"/>
    public Span<GraphicHandle> GetUnderlayGraphics(int cell, Span<GraphicHandle> handles) => m_underlayGraphics.GetGraphics(cell, handles);

    public void OnEventReceived(ref ComponentAliveEvent<Ice> evt)
    {
        int cell = evt.Item.Address.Slot;
        // A level other than 1 or 2 throws here, before a graphic or listener has been made for
        // the cell.
        bool isThick = IsThick(evt.Item);
        if (isThick)
            m_lvl2Graphics.CreateGraphic(cell);
        (isThick ? m_underlayGraphics : m_lvl1Graphics).CreateGraphic(cell);
        Session.EventManager.AddItemListener<ItemDestroyedEvent>(this, evt.Item);
        Session.EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item);
        Session.EventManager.AddItemListener<BombDamageEvent>(this, evt.Item);
        Mark(cell, evt.Item.Level);
    }

    public void OnEventReceived(ref ItemDestroyedEvent evt)
    {
        int cell = evt.Item.Address.Slot;
        bool isThick = IsThick(evt.Item);
        if (isThick)
            m_lvl2Graphics.DestroyGraphic(cell);
        (isThick ? m_underlayGraphics : m_lvl1Graphics).DestroyGraphic(cell);
        Mark(cell, level: 0);
    }

    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        // A match beside the ice leaves the event unconsumed; bomb damage has no such test.
        if (CanReceiveLinkDamage(evt))
            HandleDamage(ref evt);
    }

    public void OnEventReceived(ref BombDamageEvent evt) => HandleDamage(ref evt);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_lvl1Graphics = m_lvl2Graphics = m_underlayGraphics = null!;
    }

    private static bool IsThick(Item ice) =>
        ice.Level is 1 or 2 ? ice.Level == 2 : throw new NotImplementedException($"Ice level {ice.Level} is not implemented");

    private void HandleDamage<T>(ref T evt)
        where T : struct, IEvent, IDamageEvent
    {
        evt.IsConsumed = true;
        GameSession session = Session;
        Item ice = evt.TargetItem;
        if (!ice.IsValid || !session.ReportHit(ice))
            return;
        // Level and address are read before the item is destroyed, as both are needed afterwards.
        bool isThick = IsThick(ice);
        ItemAddress address = ice.Address;
        session.ItemManager.DestroyItem(ice, isInternal: isThick);
        // Thick ice thus takes two hits: the first leaves thin ice at the same address, the second
        // leaves nothing. No new item is made if destroying the old one has ended the session.
        if (isThick && session.IsCurrent)
            session.ItemManager.CreateItem(GetItemTemplate(m_level1TemplateId), address);
    }

    /// <param name="level">0 for no ice.</param>
    private void Mark(int cell, int level)
    {
        // Level 2 sets both masks, level 1 the joint one alone, and 0 clears both. Breaking thick
        // ice passes through 0 and then 1, so the joint mark returns while the thick one stays
        // off.
        QuarterTiles.MarkMask(cell, level > 0 ? 1 : 0, m_jointMask, Width);
        QuarterTiles.MarkMask(cell, level > 1 ? 1 : 0, m_lvl2Mask, Width);
        // The three sheets are updated for one cell's change, since a neighbour may lie in a
        // different sheet than the cell itself.
        m_lvl1Graphics.UpdateAroundCell(cell, m_jointMask);
        m_lvl2Graphics.UpdateAroundCell(cell, m_lvl2Mask);
        m_underlayGraphics.UpdateAroundCell(cell, m_jointMask);
    }
}
