/*
 * Makes, finds and ends the graphics of board items, with their data in a table of fixed size and
 * their drawing left to one controller for each kind. InitializeGraphics covers the items that are
 * there at the start and then listens for created and destroyed items; both ways meet in the
 * CreateItemGraphic that takes a template, which picks the controller, places the graphic and ties
 * it to its item. Releases, at once, delayed or after shrinking, all end in ReleaseAtOnce.
 * OnCreate has to make the table and BindDependencies to size it before a graphic can be made, and
 * controllers must have been added by then.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>
/// Owns the look of the board: one graphic for each item that has any. Who wants a graphic to outlive its item takes it over
/// before the item is destroyed and releases it himself.
/// </summary>
public sealed partial class GraphicManager :
    GameSystem<GraphicManager>,
    IEventHandler<ItemCreatedEvent>,
    IEventHandler<ItemDestroyedEvent>,
    IEventHandler<BoardLateUpdateEvent>
{
    /// <summary>
    /// The table doesn't grow: a board of 63 slots has room for 63 * 16 = 1008 graphics, and
    /// allocating one more throws. Graphics that are still shrinking or waiting for release count
    /// too.
    /// </summary>
    private const int GraphicsPerSlot = 16;
    /// <summary>
    /// Has to cover the indices that GetControllerFromTemplate uses, now 0 to 5.
    /// </summary>
    private const int ControllerCount = 6;

    /// <summary>Seconds, or slots, that make no difference.</summary>
    private const float Tolerance = 0.001f;

    /// <summary>
    /// Serves as both limit and substitute: a template's step that isn't larger than this either
    /// way is replaced by its negative.
    /// </summary>
    private const float SmallestDepthStep = 0.00001f;

    /// <summary>
    /// Filled by AddController at each controller's own id, which must match the index in
    /// GetControllerFromTemplate. Asking for a place that is still empty throws.
    /// </summary>
    private readonly IGraphicController?[] m_graphicControllers = new IGraphicController?[ControllerCount];
    private GraphicTable m_graphics = null!;

    [Designer]
    private Material? m_fastMaterial = new(Shaders.Sprite, "Fast");

    [Designer]
    private Material? m_additiveBrightnessMaterial = new(Shaders.AdditiveBrightness, "Additive brightness");

    [Designer]
    private Material? m_shadowMaterial = new(Shaders.Shadow, "Shadow");

    /// <summary>
    /// Handed on once in ResolveDependencies, so a later change of the field has no effect by
    /// itself.
    /// </summary>
    [Designer]
    private Vector3 m_shadowOffset;

    /// <summary>
    /// Also times the fade-in by alpha, despite its name.
    /// </summary>
    [Designer(Min = 0)]
    private float m_itemScaleUpDuration = 0.25f;

    [Designer]
    private JTEase m_itemScaleUpEase = JTEase.OutBack;

    /// <summary>The graphics of the board's items and those that outlive theirs.</summary>
    internal int GraphicCount => m_graphics.Count;

    public override void OnCreate(GameSession session)
    {
        base.OnCreate(session);
        m_graphics = new GraphicTable();
    }

    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        // Table, dirty sets and offsets get the same capacity, since a graphic's LocalId runs up
        // to it.
        int capacity = SlotCount * GraphicsPerSlot;
        m_graphics.Prepare(capacity);
        PrepareTransforms(capacity);
    }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        // These are static, so the values of the last session that resolved its dependencies count
        // for all users of MaterialUtility.
        MaterialUtility.FastMaterial = m_fastMaterial;
        MaterialUtility.AdditiveBrightnessMaterial = m_additiveBrightnessMaterial;
        MaterialUtility.ShadowMaterial = m_shadowMaterial;
        ParticleSystemUtility.SetShadowOffset(m_shadowOffset);
    }

    public override void DestroySystem()
    {
        base.DestroySystem();
        m_graphics.Dispose();
    }

    /// <summary>Gives the items that stand on the board their graphics, and from now on every new item.</summary>
    public void InitializeGraphics()
    {
        // Goes through the slots before listening begins, so items that are there already don't
        // depend on an ItemCreatedEvent.
        for (int slot = 0; slot < SlotCount; slot++)
        {
            // Listeners may change the slot.
            for (int i = 0; i < Session.BoardManager.GetSlotItems(slot).Length; i++)
                InitializeGraphic(slot, Session.BoardManager.GetSlotItems(slot)[i]);
        }

        Session.EventManager.AddListener<ItemCreatedEvent>(this);
        Session.EventManager.AddListener<ItemDestroyedEvent>(this);
        // Only from here on does ShowChanges run; until then a change is seen only if it is shown
        // directly, as UpdateTransform does.
        Session.EventManager.AddListener<BoardLateUpdateEvent>(this);
    }

    /// <summary>Makes the item's graphic if it has none.</summary>
    public void CreateItemGraphic(Item item, bool isInternal)
    {
        // A repeated call for the same item makes no second graphic and sends no second event.
        if (HasOwnership(item))
            return;
        ItemTemplate template = GetItemTemplate(item.TemplateId);
        CreateItemGraphic(item.Address.Slot, template, out GraphicHandle handle, item);
        // Without a look there is nothing to fade in and nothing to announce.
        if (!handle.IsValid)
            return;
        // The fade begins before the event goes out, so listeners meet a graphic that already has
        // its starting scale or alpha.
        if (!isInternal)
            FadeIn(handle, template.GraphicDefinition);
        ItemGraphicCreatedEvent created = new(item, handle);
        Session.EventManager.SendToItemBroadcast(ref created, item, sendToSlot: true);
    }

    /// <summary>Makes a graphic that looks like an item.</summary>
    /// <param name="gHandle">Invalid if the template has no look.</param>
    /// <param name="item">The owner; without one the caller releases the graphic.</param>
    public void CreateItemGraphic(int slot, ItemTemplate template, out GraphicHandle gHandle, Item item = default)
    {
        ThrowIfInvalidSession();
        gHandle = default;
        // The flag is asked first, so such a template needs no controller. A type that
        // GetControllerFromTemplate doesn't list, such as SpriteShape, throws here instead of
        // counting as without a look.
        if (template.Flags.ContainsAny(BoardFlags.DontInitializeGraphics) || GetControllerFromTemplate(template) is not { } controller)
            return;
        // Checked before CreateGraphic, so that a missing sprite doesn't use up a place in the
        // table.
        if (template.GraphicDefinition.Type == GraphicType.StaticSprite && StaticSpriteGraphicController.GetSprite(template) is null)
            return;
        ref Graphic graphic = ref controller.CreateGraphic(template, out gHandle, item);
        // A handle fresh from AllocateGraphic names controller -1, which GetGraphicController
        // refuses. UpdateTransform below looks the controller up by the handle and would throw
        // without this.
        gHandle.ControllerId = controller.ControllerId;
        // Zero counts as not set. A controller that chose layer offset 2 in CreateGraphic keeps
        // it; one that left 0 gets the template's layer.
        if (graphic.SortingLayerValueOffset == 0)
            graphic.SortingLayerValueOffset = (int)template.RenderLayer;
        graphic.BaseOrderInLayer = template.RenderOrderInLayer;
        // Needs both the layer offset and the base order, so it follows them.
        controller.UpdateSorting(gHandle);
        graphic.Position = Session.BoardViewManager.GetSlotWorldPosition(slot, template.Width, template.Height);
        // The depth goes into an offset because SetPosition clears Z, and would lose it with the
        // first move.
        PositionOffset.Create(gHandle, GetCreationOffset(slot, template));
        // Position and offset are both in place now, so the scene first sees the graphic where it
        // belongs, without waiting for the late update.
        UpdateTransform(gHandle);
        // Comes before the controller's last step, so that the graphic can already be found
        // through its item there.
        if (item.IsValid)
            SetOwnership(gHandle, item);
        controller.OnPostCreateItemGraphic(template, item, gHandle);
    }

    /// <summary>A new place in the table, for controllers.</summary>
    public ref Graphic AllocateGraphic(out GraphicHandle gHandle) => ref m_graphics.Allocate(out gHandle);

    /// <summary>Null for templates without a look.</summary>
    public IGraphicController? GetControllerFromTemplate(ItemTemplate template) => template.GraphicDefinition.Type switch
    {
        GraphicType.None => null,
        GraphicType.StaticSprite => GetGraphicController(0),
        GraphicType.MergeItem => GetGraphicController(1),
        GraphicType.SpineMecanim => GetGraphicController(2),
        GraphicType.RuleTile => GetGraphicController(3),
        GraphicType.Text => GetGraphicController(4),
        GraphicType.Prefab => GetGraphicController(5),
        _ => throw new ArgumentOutOfRangeException(nameof(template), template.GraphicDefinition.Type, "No controller draws such graphics."),
    };

    public IGraphicController GetGraphicController(GraphicHandle handle) => GetGraphicController(handle.ControllerId);

    /// <summary>
    /// The cast lets one comparison catch both ends: -1 turns into 4294967295, which isn't below 6.
    /// </summary>
    public IGraphicController GetGraphicController(int controllerIndex) =>
        (uint)controllerIndex < ControllerCount && m_graphicControllers[controllerIndex] is { } controller
            ? controller
            : throw new ArgumentOutOfRangeException(nameof(controllerIndex), $"Invalid graphic controller index: {controllerIndex}");

    /// <returns>Whether the graphic was still there.</returns>
    [PublicAPI]
    public bool TryReleaseGraphic(GraphicHandle handle)
    {
        // Has to be read before the release, which ends all copies of the handle.
        bool isValid = handle.IsValid;
        ReleaseGraphic(handle);
        return isValid;
    }

    /// <summary>Ends the graphic, also if it has ended already.</summary>
    /// <param name="animateScale">Lets it shrink first.</param>
    /// <param name="delay">In seconds.</param>
    public void ReleaseGraphic(GraphicHandle handle, bool animateScale = false, float delay = 0f)
    {
        ThrowIfInvalidSession();
        if (!handle.IsValid)
            return;
        // When shrinking, the delay is passed on to the tween. Otherwise a delay up to the
        // tolerance, such as 0.0005, or a negative one means at once.
        if (animateScale)
            ShrinkAndReleaseAsync(handle, delay).Forget();
        else if (delay > Tolerance)
            ReleaseLaterAsync(handle, delay).Forget();
        else
            ReleaseAtOnce(handle);
    }

    /// <summary>Ends the item's graphic at once.</summary>
    public void ReleaseGraphic(Item item) => ReleaseGraphic(ReleaseOwnership(item));

    /// <summary>The graphic's place in the table, whether it is still there or not.</summary>
    public ref Graphic GetGraphic(GraphicHandle handle) => ref m_graphics[handle.LocalId];

    /// <exception cref="InvalidOperationException">The item has no graphic.</exception>
    public ref Graphic GetGraphic(Item item)
    {
        GraphicHandle handle = GetOwnedHandle(item);
        if (!handle.IsValid)
            throw new InvalidOperationException($"Item {item} does not have a valid graphic handle");
        return ref GetGraphic(handle);
    }

    [PublicAPI]
    public ref Graphic GetGraphic(int id) => ref m_graphics[id];

    [PublicAPI]
    public void SetGraphicActive(Item item, bool active) => SetGraphicActive(GetOwnedHandle(item), active);

    public void SetGraphicActive(GraphicHandle handle, bool active)
    {
        ref Graphic graphic = ref GetGraphic(handle);
        // An emptied place has no controller, so a graphic that has gone is passed over silently.
        graphic.Controller?.SetActive(ref graphic, active);
    }

    public void OnEventReceived(ref ItemCreatedEvent evt)
    {
        if (evt.CreateGraphic)
            CreateItemGraphic(evt.Item, evt.IsInternal);
    }

    public void OnEventReceived(ref ItemDestroyedEvent evt)
    {
        // An internal destruction leaves the ownership untouched, since it is tested first. If
        // someone took the graphic over before, there is no ownership left to release and the
        // graphic lives on.
        if (evt.IsInternal || !TryReleaseOwnership(evt.Item, out GraphicHandle handle))
            return;
        // Only Scale has an exit of its own; with any other fade-out type the graphic goes at
        // once.
        bool isShrinking = GetItemTemplate(evt.Item.TemplateId).GraphicDefinition.FadeOutType == FadeType.Scale;
        ReleaseGraphic(handle, isShrinking);
    }

    public void OnEventReceived(ref BoardLateUpdateEvent evt) => ShowChanges();

    /// <summary>Each controller says itself which one it is, whatever the order of the systems.</summary>
    internal void AddController(IGraphicController controller) => m_graphicControllers[controller.ControllerId] = controller;

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // Stops the tweens of all graphics before the first one is released, so that none of them
        // acts on a graphic while the others are being taken down.
        m_graphics.ForEach(KillTweens);
        m_graphics.ForEach(ReleaseAtOnce);
        // Comes last because ReleaseAtOnce still asks the controllers to give up their content.
        Array.Clear(m_graphicControllers);
    }

    /// <summary>What was to follow them belongs to the session that ends.</summary>
    private void KillTweens(GraphicHandle handle)
    {
        ref Graphic graphic = ref GetGraphic(handle);
        KillTweenNoCallbacks(graphic.PositionTweenHandle);
        KillTweenNoCallbacks(graphic.RotationTweenHandle);
        KillTweenNoCallbacks(graphic.ScaleTweenHandle);
        KillTweenNoCallbacks(graphic.ColorTweenHandle);
        KillTweenNoCallbacks(graphic.CustomTweenHandle);
    }

    private void InitializeGraphic(int slot, Item item)
    {
        if (HasOwnership(item))
            return;
        if (!Session.ItemDatabase.TryGetItemTemplate(item.TemplateId, out ItemTemplate? template))
            throw new InvalidOperationException($"Cannot find template of item: {item}");
        // Leaves before the events below, so items of this type get neither of them.
        if (template.GraphicDefinition.Type == GraphicType.None)
            return;

        // What stands on the board from the start needs no entrance.
        BoardFlags flags = item.Flags;
        item.Data.Flags |= BoardFlags.DisableSpawn;
        CreateItemGraphic(slot, template, out GraphicHandle handle, item);
        // Puts back the flags as they were, so an item that had DisableSpawn before keeps it.
        // Flags that change while the graphic is made are lost.
        item.Data.Flags = flags;
        // Goes out even if no graphic came about, for example for a static sprite without a
        // sprite. Only ItemGraphicCreatedEvent promises a handle.
        InitializeGraphicsEvent initialize = new(item);
        Session.EventManager.SendToItemBroadcast(ref initialize, item, sendToSlot: true);
        // Also catches a listener of the first event that has released the graphic.
        if (!handle.IsValid)
            return;
        ItemGraphicCreatedEvent created = new(item, handle);
        Session.EventManager.SendToItemBroadcast(ref created, item, sendToSlot: true);
    }

    /// <summary>Keeps neighbours that overlap in order, and adds what the template wants.</summary>
    private Vector3 GetCreationOffset(int slot, ItemTemplate template)
    {
        // Keeps the step from being zero, which would put neighbours at the same depth. Step(0.5)
        // is 0.5 and Step(-0.02) is -0.02, but Step(0) and Step(0.000005) are both -0.00001.
        static float Step(float perSlot) => MathF.Abs(perSlot) > SmallestDepthStep ? perSlot : -SmallestDepthStep;

        ToXY(slot, out int x, out int y);
        // With 0 per column and -0.01 per row, the slot at x 3, y 2 gets -0.00001 * 3 + -0.01 * 2
        // = -0.02003. The row decides and the column settles ties.
        float depth = (Step(template.ZOffsetPerX) * x) + (Step(template.ZOffsetPerY) * y);
        return (template.GraphicOffset * Session.BoardViewManager.GetSlotWorldSize(1)) + new Vector3(0f, 0f, depth);
    }

    private void FadeIn(GraphicHandle handle, GraphicDefinition definition)
    {
        // With other types the graphic simply stands there at full size and colour.
        switch (definition.FadeInType)
        {
            case FadeType.Alpha:
                SetColor(handle, Color.White.WithAlpha(definition.FadeInStart));
                AnimateColor(handle, Color.White, m_itemScaleUpDuration, m_itemScaleUpEase);
                break;
            case FadeType.Scale:
                // The start is set first and the tween leads from there to full size. With 0.5 and
                // the default ease, the scale rises from 0.5, passes a little beyond 1 and settles
                // at 1.
                SetScale(handle, new Vector2(definition.FadeInStart));
                AnimateScale(handle, Vector2.One, m_itemScaleUpDuration, m_itemScaleUpEase);
                break;
        }
    }

    private async Promise ReleaseLaterAsync(GraphicHandle handle, float delay)
    {
        // A wait that reports false releases nothing. If the graphic was released by someone else
        // meanwhile, ReleaseAtOnce notices that itself.
        if (await Session.WaitAsync(delay))
            ReleaseAtOnce(handle);
    }

    private async Promise ShrinkAndReleaseAsync(GraphicHandle handle, float delay)
    {
        GameSession session = Session;
        TweenHandle tween = AnimateScaleBy(handle, Vector2.Zero, session.Config.ItemScaleDownDuration, session.Config.ItemScaleDownEase);
        // Delaying the tween lets the one wait below cover both: a delay of 0.5 and a shrink of
        // 0.2 seconds release the graphic after 0.7.
        if (delay > Tolerance)
            tween.SetDelay(delay);
        if (await session.WaitAsync(tween))
            ReleaseAtOnce(handle);
    }

    private void ReleaseAtOnce(GraphicHandle handle)
    {
        if (!handle.IsValid)
            return;
        // Sent while the graphic is still whole, so listeners can read it or take their things off
        // it. The channel is its LocalId.
        WillDestroyGraphicEvent will = new(handle);
        Session.EventManager.SendToChannelBroadcast(ref will, handle.LocalId);
        // A listener may have released it.
        if (!handle.IsValid)
            return;
        if (GetGraphic(handle).IsValid)
        {
            // A hidden graphic is switched on again first, so the controller takes back content
            // that is active.
            SetGraphicActive(handle, true);
            GetGraphicController(handle).ReleaseGraphicContent(ref GetGraphic(handle));
        }

        // Needs the handle while it is valid, so it can't come after Free.
        RemoveOffsets(handle);
        // Must happen once only: Free puts the id back without checking, and an id returned twice
        // would give two graphics the same place. The validity checks above prevent that.
        m_graphics.Free(handle);
    }
}
