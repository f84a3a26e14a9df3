/*
 * Drops new items into the slots that have a SpawnQueue. When a BoardUpdateEvent finds a changed
 * board version, the queues are steered, shuffled and asked for at most one item each. TrySpawn
 * creates the item, and LetFallIn places its graphic one cell above the slot, masks it and hands
 * the item to m_gravityManager. The first fall step, fall end or destruction of that item then
 * reaches Unmask, which takes back the mask and the listeners. ResolveDependencies has to come
 * before all this, because the manager fields are null until then.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Difficulty;
using Tallbrook.Board.Events;
using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <summary>Refills the board from above.</summary>
public sealed partial class SpawnManager :
    GameSystem<SpawnManager>,
    IEventHandler<InitializeBoardEvent>,
    IEventHandler<BoardUpdateEvent>,
    IEventHandler<GoalRequiredCountReachedEvent>,
    IEventHandler<GoalCompletedEvent>,
    IEventHandler<LevelSuccessWithMovesLeftEvent>,
    IEventHandler<ItemFallStepEvent>,
    IEventHandler<ItemFallEndEvent>,
    IEventHandler<WillDestroyItemEvent>,
    IEventHandler<MoveUsedEvent>,
    IEventHandler<WinConditionsSatisfiedEvent>,
    IEventHandler<LevelFail_AddMovesEvent>
{
    /// <summary>The cells of the board draw this mask.</summary>
    public const MaskChannel MaskChannel = Framework.Render.MaskChannel._1;

    /// <summary>
    /// The public properties hand out these very lists, so whoever keeps a reference sees later
    /// changes to them.
    /// </summary>
    private readonly List<MatchShape> m_runtimeOneMoveShapes = [];
    private readonly List<MatchShape> m_runtimeOneMoveShapesExcept3 = [];
    /// <summary>
    /// An entry lasts from LetFallIn to Unmask, and the three item listeners live exactly as long.
    /// The value is the graphic as it was at the start, so the same object is unmasked even if the
    /// item has given it up since, as in ComboRun.TakeView.
    /// </summary>
    private readonly Dictionary<Item, EngineObject?> m_maskedGraphics = new(32);
    private readonly List<SpriteMeshRenderer> m_parts = [];

    /// <summary>Hides new items until they have come into the board.</summary>
    [Designer]
    private bool m_applySpawnMask = true;

    private ItemManager m_itemManager = null!;
    private BoardManager m_boardManager = null!;
    private GravityManager m_gravityManager = null!;
    private GraphicManager m_graphicManager = null!;
    private DeterministicRandom m_random = null!;
    private int m_knownBoardVersion;

    /// <summary>Draws sprites only where the board has cells.</summary>
    public static Material SpawnMaskMaterial { get; } = CreateSpawnMaskMaterial();

    /// <summary>Patterns that one step turns into a match.</summary>
    [PublicAPI]
    public IReadOnlyList<MatchShape> OneMoveShapes => m_runtimeOneMoveShapes;

    /// <summary>Patterns of four and more cells that one step turns into a match, to rate boards by.</summary>
    public IReadOnlyList<MatchShape> OneMoveShapesExcept3 => m_runtimeOneMoveShapesExcept3;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_itemManager = boardContainer.Resolve<ItemManager>();
        m_boardManager = boardContainer.Resolve<BoardManager>();
        m_gravityManager = boardContainer.Resolve<GravityManager>();
        m_graphicManager = boardContainer.Resolve<GraphicManager>();
        m_dynamicDifficultyManager = boardContainer.Resolve<DynamicDifficultyManager>();
        m_random = boardContainer.Resolve<DeterministicRandom>();
        // Differs from any version counted from zero, so the first BoardUpdateEvent after this
        // does a full pass.
        m_knownBoardVersion = -1;
    }

    public override void Initialize(GameSession session)
    {
        base.Initialize(session);
        PrepareDrops(session);
    }

    /// <summary>
    /// The fall and destroy events are missing here on purpose: LetFallIn subscribes to them per
    /// item, only while that item is masked.
    /// </summary>
    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.Low);
        // Runs after listeners of higher priority, so drops are chosen for the board as those have
        // left it.
        eventManager.AddListener<BoardUpdateEvent>(this, Priority.VeryLow);
        eventManager.AddListener<GoalRequiredCountReachedEvent>(this);
        eventManager.AddListener<GoalCompletedEvent>(this);
        eventManager.AddListener<LevelSuccessWithMovesLeftEvent>(this);
        eventManager.AddListener<MoveUsedEvent>(this);
        eventManager.AddListener<WinConditionsSatisfiedEvent>(this, Priority.VeryLow);
        eventManager.AddListener<LevelFail_AddMovesEvent>(this);
    }

    /// <summary>Whether some slot has room for another item.</summary>
    public bool CanSpawn()
    {
        // Asks less than CanSpawnAt: a slot under DisableSlotFall, which ComboRun sets while a
        // combo runs, still counts as room. An empty queue doesn't, however free its slot is.
        foreach (SpawnQueue queue in m_queues)
        {
            if (!queue.IsEmpty
                && !m_boardManager.CollidesWith(queue.Slot, CollisionLayer.Default)
                && !m_boardManager.AnyFlags(queue.Slot, BoardFlags.DisableSpawn))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether an item could fall into the slot now, if there were one.</summary>
    public bool CanSpawnAt(int slot) =>
        !m_boardManager.CollidesWith(slot, CollisionLayer.Default)
        && !m_boardManager.AnyFlags(slot, BoardFlags.DisableSpawn | BoardFlags.DisableSlotFall)
        && !m_gravityManager.IsDisabledFallStartTarget(slot);

    /// <summary>Whether items can still fall into the cell from straight above.</summary>
    public bool HasSpawnAbove(Vector2Int cell)
    {
        // Starts at the cell itself and goes up one row per step. With a width of 9, the cell (3,
        // 2) gives the slots 21, 30, 39 and so on.
        for (int slot = cell.X + (cell.Y * Width); slot < SlotCount; slot += Width)
        {
            // Comes before the check for enabled slots, so a slot that items fall through doesn't
            // end the search even if it is disabled.
            if (m_boardManager.GetSlotFallThrough(slot))
                continue;
            // Anything that blocks a straight fall ends the search, because a queue further up
            // couldn't reach the cell. An ordinary item in the way doesn't, since it can fall
            // itself.
            if (!m_boardManager.GetSlotEnabled(slot) || m_boardManager.AnyFlags(slot, BoardFlags.DisableLinearFall) || IsTakenForGood(slot))
                return false;
            if (m_queueOfSlot[slot] is { IsEmpty: false })
                return true;
        }

        return false;
    }

    /// <summary>Shows a graphic only inside the board, or everywhere again.</summary>
    /// <returns>Whether it can be masked.</returns>
    public bool SetMaskMode(GraphicHandle graphic, MaskMode mode) => graphic.IsValid && SetMaskMode(m_graphicManager.GetGraphic(graphic).Target, mode);

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        if (m_knownBoardVersion == m_boardManager.BoardVersion)
            return;
        // Noted before anything spawns, so a version change during this pass is noticed at the
        // next update and gives the queues another turn.
        m_knownBoardVersion = m_boardManager.BoardVersion;
        SteerDrops();
        // Whoever comes first draws first, so no column may always do.
        m_queues.AsSpan().Shuffle();
        for (int i = 0; i < m_queues.Length; i++)
        {
            if (TrySpawn(m_queues[i], out Item item))
                LetFallIn(item);
        }
    }

    public void OnEventReceived(ref ItemFallStepEvent evt) => Unmask(evt.Item);

    public void OnEventReceived(ref ItemFallEndEvent evt) => Unmask(evt.Item);

    /// <summary>Its graphic may live on outside the board, and serves other items later.</summary>
    public void OnEventReceived(ref WillDestroyItemEvent evt) => Unmask(evt.Item);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // Graphics can outlive this system and serve other items, so items caught in mid-fall must
        // not leave their mask behind.
        foreach (EngineObject? graphic in m_maskedGraphics.Values)
            SetMaskMode(graphic, MaskMode.None);
        m_maskedGraphics.Clear();
        m_queues = [];
        m_queueOfSlot = [];
        m_tileGroups = [];
        m_reportedTiles.Clear();
        m_openQueues.Clear();
        OverrideEasiness = false;
    }

    private static Material CreateSpawnMaskMaterial()
    {
        Material material = new(MaterialConstants.Norbel2DUnlitMaskableShader, "Spawn mask");
        material.Set(ShaderProperty.StencilReference, 255f);
        // Reference and stencil value are both cut down to the bit of this channel before they are
        // compared. With all bits set in the reference, the test passes just where that bit is set
        // in the stencil buffer. The write mask of 0 leaves the buffer as it is for the sprites
        // that follow.
        material.Set(ShaderProperty.StencilReadMask, 1 << (int)MaskChannel);
        material.Set(ShaderProperty.StencilWriteMask, 0f);
        material.Set(ShaderProperty.StencilComparison, (float)StencilComparison.Equal);
        return material;
    }

    /// <summary>Whether something large fills the slot from elsewhere and will not fall.</summary>
    private bool IsTakenForGood(int slot) =>
        m_boardManager.CollidesWith(slot, CollisionLayer.Default)
        && !m_boardManager.TryGetItem(slot, Layer.Default, out _)
        && m_boardManager.AllItemFlags(slot, BoardFlags.DisableSelfFall);

    private bool TrySpawn(SpawnQueue queue, out Item item)
    {
        item = default;
        // The order matters: a template can be looked up only for a queue that has a step left,
        // and its collision layers can be checked only once it is known. A refusal leaves the
        // queue where it was, so the same step is tried again later.
        if (queue.IsEmpty
            || !CanSpawnAt(queue.Slot)
            || !TryGetNextTemplate(queue, out ItemTemplate? template)
            || m_boardManager.CollidesWith(queue.Slot, template.CollisionLayers))
        {
            return false;
        }

        // The group's size is read before Advance, which may remove the step. For a looping group
        // of three, the positions run 1, 2, 0, and only the return to 0 takes one off the step's
        // count. Without a loop, each item does.
        queue.Advance(IsLooping(queue.Next) ? m_tileGroups[queue.Next.Id].Count : null);
        item = m_itemManager.CreateItem(template, new ItemAddress(queue.Slot, template.Layer));
        return item.IsValid;
    }

    private void LetFallIn(Item item)
    {
        Vector2Int cell = ToCoord(item.Address.Slot);
        GraphicHandle handle = m_graphicManager.GetOwnedHandle(item);
        // Starts one cell above the slot, outside its own cell, so that the mask can hide it until
        // it falls in.
        m_graphicManager.SetPosition(handle, new Vector3(cell.X, cell.Y + 1, 0f));
        // The fall is entrance enough.
        m_graphicManager.GetGraphic(handle).ScaleTweenHandle.Kill();
        // Set only after the tween is killed, which would otherwise go on changing the scale.
        m_graphicManager.SetScale(handle, Vector2.One);
        SetMaskMode(handle, MaskMode.VisibleInsideMask);
        // Stored even if the graphic couldn't be masked, because Unmask removes the listeners only
        // for items it finds here.
        m_maskedGraphics[item] = m_graphicManager.GetGraphic(handle).Target;
        // Critical, so the mask is gone before listeners of lower priority deal with the graphic.
        Session.EventManager.AddItemListener<WillDestroyItemEvent>(this, item, Priority.Critical);
        Session.EventManager.AddItemListener<ItemFallStepEvent>(this, item);
        Session.EventManager.AddItemListener<ItemFallEndEvent>(this, item);
        // Comes last, so that no event of the fall is sent before the listeners are in place.
        m_gravityManager.AnimateSpawnedItem(item);
    }

    private void Unmask(Item item)
    {
        // Removing the entry doubles as the guard: whichever of the three events comes first does
        // the work, and a later call for the same item ends here.
        if (!m_maskedGraphics.Remove(item, out EngineObject? graphic))
            return;
        Session.EventManager.RemoveItemListener<ItemFallStepEvent>(this, item);
        Session.EventManager.RemoveItemListener<ItemFallEndEvent>(this, item);
        Session.EventManager.RemoveItemListener<WillDestroyItemEvent>(this, item);
        SetMaskMode(graphic, MaskMode.None);
    }

    private bool SetMaskMode(EngineObject? target, MaskMode mode)
    {
        if (!m_applySpawnMask || !target.Exists())
            return false;

        // A component that does its own masking takes precedence over the general ways below. It
        // is looked up on the pool object, which for a skeletal puppet is the one it belongs to.
        IMaskable? maskable = (target as PoolObject ?? (target as SkeletalAnimatorHelper)?.PoolObject)?.GetReference<IMaskable>();
        switch (maskable ?? (object)target)
        {
            case IMaskable own:
                own.SetMask(mode, MaskChannel);
                return true;
            case SpriteMeshRenderer renderer:
                renderer.SetMaskMode(mode, MaskChannel);
                return true;
            case SkeletalAnimatorHelper { DefaultMaterial: var material } puppet:
                // Skeletal puppets are masked by swapping the material, so each mode other than
                // VisibleInsideMask brings back the default one.
                puppet.Renderer.Material = mode == MaskMode.VisibleInsideMask ? SpawnMaskMaterial : material;
                return true;
            case PoolObject instance:
                // Inactive children are included, since one that is switched on during the fall
                // would otherwise show outside the board. The list is reused between calls and
                // emptied afterwards, so it keeps no renderers referenced.
                instance.SceneObject.GetComponentsInChildren(m_parts, includeInactive: true);
                foreach (SpriteMeshRenderer part in m_parts)
                    part.SetMaskMode(mode, MaskChannel);
                m_parts.Clear();
                return true;
            default:
                return false;
        }
    }
}
