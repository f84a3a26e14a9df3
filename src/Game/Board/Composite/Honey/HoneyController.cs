/*
 * Draws the honey of a board as a single rule-tile graphic and takes it apart as cells are hit.
 * InitItem collects the items, the initialize event turns their cells into tiles and creates the
 * graphic, and HandleDamage later removes an item together with its tiles. Board updates drive the
 * glisten through the material's time. These steps share the item list and the graphic handle, so
 * the items have to be collected before the initialize event comes.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>Draws all honey as one glistening sheet, of which every hit takes a cell.</summary>
public sealed class HoneyController :
    CompositeItemController<HoneyController>,
    IObstacleHoldings,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<BoardUpdateEvent>
{
    public static readonly int CustomTimeHash = ShaderProperty.Id("_CustomTime");

    /// <summary>The material's time runs so many seconds forth and as many back: it never jumps, and never gets too large for a shader.</summary>
    private const float HalfPeriod = 120f;

    private readonly List<Item> m_items = [];
    private RuleTileGraphicController m_ruleTileGraphicController = null!;
    private GraphicHandle m_graphicHandle;
    private float m_materialTimer;

    /// <summary>Its tiles are half a cell wide.</summary>
    [Designer]
    private RuleTile m_ruleTile = null!;

    [Designer]
    private Layer m_layer;

    [Designer]
    private Material? m_tilemapMaterialTemplate = new(Shaders.Glisten, "Honey");

    public int GraphicCount => m_graphicHandle.IsValid ? 1 : 0;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_ruleTileGraphicController = boardContainer.Resolve<RuleTileGraphicController>();
        m_materialTimer = 0f;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this);
        eventManager.AddListener<BoardUpdateEvent>(this);
    }

    public override void InitItem(Item item) => m_items.Add(item);

    public override void HandleDamage(Item item)
    {
        // Removal doubles as the test: a second hit on the same item finds it gone from the list
        // and stops here, unreported.
        if (!m_items.Remove(item))
            return;
        if (m_graphicHandle.IsValid)
        {
            foreach (Vector2Int tile in GetCoordinatesOfIndex(item.Address.Slot))
                m_ruleTileGraphicController.UpdateGraphic(m_graphicHandle, null, tile);
        }

        if (Session.ReportHit(item))
            Session.ItemManager.DestroyItem(item);
    }

    /// <summary>The four tiles of a cell.</summary>
    public Vector2Int[] GetCoordinatesOfIndex(int index)
    {
        (int x, int y) = (2 * (index % Width), 2 * (index / Width));
        // On a board 9 wide, cell 11 is column 2 of row 1 and gets the tiles (4,2), (5,2), (4,3)
        // and (5,3).
        return [new(x, y), new(x + 1, y), new(x, y + 1), new(x + 1, y + 1)];
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        if (m_items.Count == 0)
            return;
        Vector2Int[] tiles = [.. m_items.SelectMany(item => GetCoordinatesOfIndex(item.Address.Slot))];
        // The scale of 0.5 makes up for the doubled tile coordinates, so four tiles fill one cell.
        m_ruleTileGraphicController.CreateGraphic(
            m_ruleTile, out m_graphicHandle, Session.BoardViewManager.GetCornerWorldPosition(0), tiles, (int)m_layer, scale: 0.5f, m_tilemapMaterialTemplate);
    }

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        // The timer wraps at 240 and the shader's value folds at 120: 30 gives 30, 120 gives 120
        // and 200 gives 40, so the value is back near 0 when the timer wraps.
        m_materialTimer = (m_materialTimer + evt.DeltaTime) % (2f * HalfPeriod);
        m_tilemapMaterialTemplate?.Set(CustomTimeHash, HalfPeriod - MathF.Abs(m_materialTimer - HalfPeriod));
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_items.Clear();
        Session.GraphicManager.ReleaseGraphic(m_graphicHandle);
        // Cleared so that GraphicCount and HandleDamage don't go on using the released graphic.
        m_graphicHandle = default;
    }
}
