/*
 * Builds the board's floor once, when InitializeBoardEvent arrives: either as one CellMesh or as a
 * renderer for each cell, and then the pipes, which don't depend on that choice. OnCreate makes
 * the mesh builders, ResolveDependencies fetches the pool and sizes the tint table, and
 * SubscribeToEvents registers the handlers; the build relies on all three. Tints are separate
 * overlays, rented when a slot first gets a color and released when it is unset. Renderers come
 * from the shared pool, while the three meshes belong to this system and are destroyed with it.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>Draws the cells, and pipes around what falls through them. The pool takes its renderers back by itself at the end of the session.</summary>
public sealed class SlotRenderer : GameSystem<SlotRenderer>, IEventHandler<InitializeBoardEvent>, IEventHandler<OnBoardBGStatusChangedEvent>
{
    private SpriteRendererPool m_spriteRendererPool = null!;
    /// <summary>
    /// By slot; null where the cell has no tint.
    /// </summary>
    private SpriteMeshRenderer?[] m_overlays = [];
    /// <summary>
    /// By slot, null where no cell is drawn. Stays empty while the cells are one mesh.
    /// </summary>
    private SpriteMeshRenderer?[] m_slotRenderers = [];
    private CellMesh m_cells = null!;
    private PipeMesh m_pipes = null!;
    private PipeMesh m_hollows = null!;

    [Designer]
    private Sprite m_slotSprite = null!;

    /// <summary>White, for tints.</summary>
    [Designer]
    private Sprite m_overlaySprite = null!;

    /// <summary>
    /// Its lower and upper borders set how much of each end PipeMesh leaves unstretched.
    /// </summary>
    [Designer]
    private Sprite m_pipeSprite = null!;

    /// <summary>The inside of the pipes, behind the items.</summary>
    [Designer]
    private Sprite m_hollowSprite = null!;

    /// <summary>Whether all cells are one mesh. If not, each has a renderer, and none can be seen through.</summary>
    [Designer]
    private bool m_combineMeshes = true;

    /// <summary>
    /// Goes into ScaledSlotSize on top of the scale that fits the picture into a slot.
    /// </summary>
    [Designer]
    private float m_slotScale = 1f;

    /// <summary>Of cells with renderers of their own.</summary>
    [Designer]
    public Color SlotDefaultColor { get; set; } = new(0.9f, 0.9f, 0.9f);

    /// <summary>The scale at which the cells' picture has its wanted size; known only if they have renderers of their own.</summary>
    public float ScaledSlotSize { get; private set; }

    public override void OnCreate(GameSession session)
    {
        base.OnCreate(session);
        m_cells = new CellMesh(m_slotSprite);
        m_pipes = new PipeMesh(m_pipeSprite);
        m_hollows = new PipeMesh(m_hollowSprite);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_spriteRendererPool = sceneContainer.Resolve<SpriteRendererPool>();
        // Tints need this table, so SetSlotColor works only from here on.
        m_overlays = new SpriteMeshRenderer?[SlotCount];
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this);
        eventManager.AddListener<OnBoardBGStatusChangedEvent>(this);
    }

    /// <summary>Tints one cell.</summary>
    public void SetSlotColor(int slot, Color color)
    {
        Session.BoardViewManager.CheckOutOfRange(slot);
        // Rents on the first tint only; later calls recolor the same overlay.
        SpriteMeshRenderer overlay = m_overlays[slot] ??= AddOverlay(slot);
        overlay.Color = color;
    }

    public void UnsetSlotColor(int slot)
    {
        if (m_overlays[slot] is not { } overlay)
            return;
        m_spriteRendererPool.Release(overlay);
        // Forgets the released overlay, so that a second call does nothing and the next tint rents
        // a new one.
        m_overlays[slot] = null;
    }

    /// <summary>What tints the cell, or null.</summary>
    public SpriteMeshRenderer? GetSlotOverlayRenderer(int slot) => m_overlays[slot];

    /// <inheritdoc cref="GetSlotRenderers"/>
    [PublicAPI]
    public SpriteMeshRenderer? GetSlotGraphic(int slotIndex) => GetSlotRenderers()?[slotIndex];

    /// <summary>By slot. Asking while the cells are one mesh is logged and gives null.</summary>
    public IReadOnlyList<SpriteMeshRenderer?>? GetSlotRenderers()
    {
        if (!m_combineMeshes)
            return m_slotRenderers;

        Log.Exception(new InvalidOperationException("SlotRenderer uses combined mesh, cannot return slot renderers."));
        return null;
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        // The build rents new renderers without releasing earlier ones, so a second event would
        // draw everything twice.
        Session.EventManager.RemoveListener<InitializeBoardEvent>(this);
        if (m_combineMeshes)
            AddCombinedCells();
        else
            AddSingleCells();
        AddPipes();
    }

    /// <summary>
    /// Makes the cell's tile opaque again. Slots without a tile are ignored, and so is every slot
    /// while the cells have their own renderers, because the mesh was then never built.
    /// </summary>
    public void OnEventReceived(ref OnBoardBGStatusChangedEvent evt) => m_cells.SetTransparent(evt.CellIndex, false);

    public override void DestroySystem()
    {
        base.DestroySystem();
        m_cells.Mesh.Destroy();
        m_pipes.Mesh.Destroy();
        m_hollows.Mesh.Destroy();
    }

    protected override void DisposeInternal()
    {
        // Only drops references; nothing is released to the pool here.
        base.DisposeInternal();
        m_overlays = m_slotRenderers = [];
        m_spriteRendererPool = null!;
    }

    private void AddCombinedCells()
    {
        // Sent before the build so that listeners can name the cells to see through.
        BeforeBoardMeshGeneratedEvent before = new();
        Session.EventManager.SendEvent(ref before);

        var mask = new bool[SlotCount];
        for (int slot = 0; slot < mask.Length; slot++)
            mask[slot] = Session.BoardManager.GetSlotEnabled(slot);
        m_cells.Build(Session.BoardViewManager, mask, Width);
        // Has to follow Build, which clears the mesh and numbers the tiles anew; before it there
        // would be no vertices to change.
        foreach (int slot in before.TransparentCells)
            m_cells.SetTransparent(slot, true);

        // The vertices are already world positions, so the renderer gets no position or scale of
        // its own.
        AddMesh(m_slotSprite, m_cells.Mesh, BoardOrder.Cells).SetMaskMode(MaskMode.Mask, SpawnManager.MaskChannel);
    }

    private void AddSingleCells()
    {
        // Fits the longer side into the slot and keeps the proportions. With a slot 1 wide and a
        // picture of 2 by 1.6, scale is 0.5 and the cell is drawn 1 by 0.8; an m_slotScale of 0.9
        // then gives a ScaledSlotSize of 0.45.
        float scale = Session.BoardViewManager.GetSlotWorldSize(1) / Math.Max(m_slotSprite.Size.X, m_slotSprite.Size.Y);
        ScaledSlotSize = scale * m_slotScale;
        m_slotRenderers = new SpriteMeshRenderer?[SlotCount];
        for (int slot = 0; slot < SlotCount; slot++)
        {
            // Skipped slots keep null in m_slotRenderers, which callers of GetSlotRenderers must
            // expect.
            if (!Session.BoardManager.GetSlotEnabled(slot) || Session.BoardManager.AnyFlags(slot, BoardFlags.RenderOutsideBoard))
                continue;

            SpriteMeshRenderer cell = m_slotRenderers[slot] = AddMesh(m_slotSprite, mesh: null, BoardOrder.Cells);
            cell.SetMaskMode(MaskMode.Mask, SpawnManager.MaskChannel);
            cell.Color = SlotDefaultColor;
            cell.Transform.Position = Session.BoardViewManager.GetSlotWorldPosition(slot);
            cell.Transform.LocalScale = new Vector3(scale, scale, 1f);
        }
    }

    /// <summary>
    /// Both meshes get the same mask, so each hollow lies exactly behind its pipe. PipeMesh joins
    /// fall-through slots that stand on one another: on a board 5 wide, slots 7, 12 and 17 become
    /// one pipe three cells high.
    /// </summary>
    private void AddPipes()
    {
        var mask = new bool[SlotCount];
        for (int slot = 0; slot < mask.Length; slot++)
            mask[slot] = Session.BoardManager.GetSlotFallThrough(slot);
        // Build returns false if no slot falls through, and then no renderer is rented.
        if (m_pipes.Build(Session.BoardViewManager, mask, Width))
            AddMesh(m_pipeSprite, m_pipes.Mesh, BoardOrder.Pipes);
        if (m_hollows.Build(Session.BoardViewManager, mask, Width))
            AddMesh(m_hollowSprite, m_hollows.Mesh, BoardOrder.PipeBacks);
    }

    private SpriteMeshRenderer AddMesh(Sprite sprite, Mesh? mesh, SortingData place)
    {
        SpriteMeshRenderer renderer = m_spriteRendererPool.Rent();
        renderer.Sprite = sprite;
        // Set even when null, so that a reused renderer doesn't keep an earlier mesh.
        renderer.OverrideMesh = mesh;
        (renderer.SortingLayer, renderer.SortingOrder) = place;
        return renderer;
    }

    /// <summary>
    /// Leaves the color to SetSlotColor, which sets it right after.
    /// </summary>
    private SpriteMeshRenderer AddOverlay(int slot)
    {
        SpriteMeshRenderer overlay = m_spriteRendererPool.Rent();
        overlay.Sprite = m_overlaySprite;
        (overlay.SortingLayer, overlay.SortingOrder) = BoardOrder.CellTints;
        overlay.Transform.Position = Session.BoardViewManager.GetSlotWorldPosition(slot);
        // The slot's size serves directly as the scale, not divided by the sprite's size as in
        // AddSingleCells, so the overlay fills the slot and its spacing if the sprite measures one
        // unit.
        overlay.Transform.LocalScale = new Vector3(new Vector2(Session.BoardViewManager.GetSlotWorldSizeWithSpacing(1)), 1f);
        return overlay;
    }
}
