using System.Numerics;
using System.Runtime.InteropServices;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>Keeps the cells under covers unseen, and a line around the covers that touch. Any hit takes a cover away.</summary>
public sealed class RevealObstacleComponentManager :
    GameSystem,
    IEventHandler<ComponentAliveEvent<RevealObstacle>>,
    IEventHandler<BeforeBoardMeshGeneratedEvent>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<ItemDestroyedEvent>,
    IEventHandler<LinkDamageEvent>
{
    private const float GizmoRadius = 0.2f;

    private static readonly Vector2Int[] s_neighbours = [new(1, 0), new(0, 1), new(0, -1), new(-1, 0)];

    private readonly List<PoolObject> m_lineRenderers = [];
    private readonly List<Item> m_items = [];

    /// <summary>Its custom reference draws one outline.</summary>
    [Designer]
    private PoolTemplate m_lineRendererPoolObject = null!;

    [Designer]
    private ItemChain m_revealObstacleChain = null!;

    /// <summary>Played where a cover goes. The dealers of damage show nothing, since its hits aren't marked as taken.</summary>
    [Designer]
    private ParticleSystemReference? m_revealParticle;

    /// <summary>Those that are seen now.</summary>
    [PublicAPI]
    public IEnumerable<LineRenderer> Outlines => m_lineRenderers.Select(static outline => (LineRenderer)outline.CustomReference!);

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<ComponentAliveEvent<RevealObstacle>>(this);
        eventManager.AddListener<BeforeBoardMeshGeneratedEvent>(this);
        eventManager.AddListener<InitializeBoardEvent>(this);
    }

    public void OnEventReceived(ref ComponentAliveEvent<RevealObstacle> evt)
    {
        m_items.Add(evt.Item);
        Session.EventManager.AddItemListener<ItemDestroyedEvent>(this, evt.Item);
        Session.EventManager.AddItemListener<LinkDamageEvent>(this, evt.Item);
    }

    public void OnEventReceived(ref BeforeBoardMeshGeneratedEvent evt)
    {
        if (m_items.Count > 0)
            evt.TransparentCells = [.. m_items.Select(static item => item.Address.Slot)];
    }

    public void OnEventReceived(ref InitializeBoardEvent evt) => DrawOutline();

    /// <summary>The hit goes on. Blasts are left to their dealer, who destroys the cover.</summary>
    public void OnEventReceived(ref LinkDamageEvent evt)
    {
        if (evt.TargetItem.IsValid)
            Session.ItemManager.DestroyItem(evt.TargetItem);
    }

    public void OnEventReceived(ref ItemDestroyedEvent evt)
    {
        if (!m_items.Remove(evt.Item))
            return;
        int slot = evt.Item.Address.Slot;
        Session.PlayEffect(m_revealParticle, Session.BoardViewManager.GetSlotWorldPosition(slot));
        UpdateBoard(slot).Forget();
    }

    /// <summary>Shows the cell in the next frame, when its cover has left the board.</summary>
    public async Promise UpdateBoard(int slot)
    {
        GameSession session = Session;
        if (!await session.NextFrameAsync())
            return;
        session.EventManager.SendEvent(new OnBoardBGStatusChangedEvent(slot));
        DrawOutline();
    }

    /// <summary>An island has several outlines if it has holes or the board's border cuts its edge.</summary>
    public void DrawOutline()
    {
        ReturnOutlines();
        foreach (IslandShape shape in CollectIslands().Select(GetShape))
        {
            while (shape.HasNotConnectedCorners())
                PlaceOutlineDrawer(shape.GetSimplifiedShape());
        }
    }

    public List<Island> CollectIslands()
    {
        List<Island> islands = [];
        HashSet<int> visitedIds = [];
        foreach (Item item in m_items)
        {
            if (!Session.BoardManager.GetSlotEnabled(item.Address.Slot) || !visitedIds.Add(item.Id))
                continue;
            islands.Add(new Island(m_items.Count, isClosed: true));
            CrawlIsland(item.Address.Slot, islands[^1], visitedIds);
        }

        return islands;
    }

    public IslandShape GetShape(Island island) => new(island, Width, Height);

    /// <param name="item">The cell's uppermost item of the covers' chain.</param>
    public bool IsRevealObstacle(int slotIndex, out Item item)
    {
        ReadOnlySpan<Item> items = Session.BoardManager.GetSlotItems(slotIndex);
        int index = items.Length - 1;
        while (index >= 0 && items[index].Chain != m_revealObstacleChain.Guid)
            index--;
        item = index < 0 ? default : items[index];
        return index >= 0;
    }

    /// <summary>Whether any of the cells is covered.</summary>
    [PublicAPI]
    public bool IsRevealCell(params int[] slot) => m_items.Exists(item => slot.Contains(item.Address.Slot));

    /// <summary>For debugging: marks all corners of the board, those on the first island's edge in green.</summary>
    /// <param name="drawSphere">Takes a centre, a radius and a colour.</param>
    [PublicAPI]
    public void DrawGizmos(Action<Vector3, float, Color> drawSphere)
    {
        if (CollectIslands() is not [Island first, ..])
            return;
        IslandShape shape = GetShape(first);
        foreach (Vector2Int corner in shape.Corners)
            drawSphere(IslandShape.GetPosition(corner), GizmoRadius, shape.IsSet(corner) ? new Color(0f, 1f, 0f) : new Color(1f, 0f, 0f));
    }

    protected override void DisposeInternal()
    {
        m_items.Clear();
        ReturnOutlines();
        base.DisposeInternal();
    }

    private void CrawlIsland(int slotId, Island island, HashSet<int> visitedIds)
    {
        island.Cells.Add(slotId);
        foreach (Vector2Int step in s_neighbours)
        {
            if (ToIndex(ToCoord(slotId) + step, out int next) && IsRevealObstacle(next, out Item cover) && visitedIds.Add(cover.Id))
                CrawlIsland(next, island, visitedIds);
        }
    }

    private void PlaceOutlineDrawer(Island island)
    {
        PoolObject instance = PrefabPool.Rent(m_lineRendererPoolObject);
        m_lineRenderers.Add(instance);
        instance.SceneObject.Name = "Reveal Obstacle Line Renderer";
        LineRenderer line = (LineRenderer)instance.CustomReference!;
        line.IsLoop = island.IsClosed;
        line.IsTiled = true;
        line.Enabled = true;
        line.SetPoints(CollectionsMarshal.AsSpan(island.ConnectionPoints));
    }

    private void ReturnOutlines()
    {
        foreach (PoolObject outline in m_lineRenderers)
            PrefabPool.ReturnInstance(outline, showErrors: true);
        m_lineRenderers.Clear();
    }
}
