/*
 * Passes the place, size, colour and drawing order of a graphic on to the controller that its
 * handle names. SetPosition and SetScale hand over the value and, unless updateNow is set, leave
 * showing it to ShowChanges, which runs on the board's late update and works through three sets of
 * marked ids. UpdateTransform goes past those sets and shows position and scale directly. Offsets
 * are kept apart from the values themselves, one manager for each kind. PrepareTransforms has to
 * run before a graphic is marked or given an offset, and RemoveOffsets before its place is freed.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <content>Where a graphic is and how it looks. Positions are in slots; scenes see most changes once a frame.</content>
public sealed partial class GraphicManager
{
    /// <summary>
    /// Holds places in the table (LocalId), not handles. A graphic that is marked several times in
    /// a frame is therefore one id, and a released one is sorted out only in ShowChanges.
    /// </summary>
    private readonly DirtyGraphics m_dirtyPositions = new();
    private readonly DirtyGraphics m_dirtyScales = new();
    private readonly DirtyGraphics m_dirtyColors = new();

    /// <summary>
    /// Kept apart from Graphic.Position, so GetPosition never includes it. The depth that an item's
    /// graphic gets at creation is in here as well.
    /// </summary>
    public PositionOffsetManager PositionOffset { get; } = new();

    public RotationOffsetManager RotationOffset { get; } = new();

    public ScaleOffsetManager ScaleOffset { get; } = new();

    public MultiplicativeColorOffsetManager ColorOffset { get; } = new();

    public SortingOffsetManager SortingOffset { get; } = new();

    /// <summary>Without the offsets.</summary>
    public Vector3 GetPosition(GraphicHandle handle) => GetGraphic(handle).Position;

    /// <param name="position">Its depth is left out.</param>
    /// <param name="updateNow">Whether the scene is to see it at once.</param>
    /// <exception cref="ArgumentException">The graphic has gone.</exception>
    public void SetPosition(GraphicHandle handle, Vector3 position, bool updateNow = false)
    {
        // Has to come first, because GetGraphic looks up a place without asking whether the handle
        // still holds it.
        ThrowIfInvalid(handle, "Invalid graphic handle cannot be set position");
        IGraphicController controller = GetGraphicController(handle);
        // Z is cleared, so (3, 2, 5) is stored as (3, 2, 0). Whoever wants depth puts it into
        // PositionOffset, as CreateItemGraphic does.
        controller.SetPosition(handle, position with { Z = 0f });
        if (updateNow)
            controller.UpdatePosition(handle);
    }

    /// <summary>
    /// Starts from the position without offsets, so they aren't added a second time. From (2, 3, 0)
    /// a delta of (0.5, 0, 1) leads to (2.5, 3, 0), since SetPosition drops the depth.
    /// </summary>
    public void AddPosition(GraphicHandle handle, Vector3 delta) => SetPosition(handle, GetPosition(handle) + delta);

    /// <inheritdoc cref="SetPosition"/>
    public void SetScale(GraphicHandle handle, Vector2 scale, bool updateNow = false)
    {
        ThrowIfInvalid(handle, "Invalid graphic handle cannot be set scale");
        // One bad component replaces both: (NaN, 2) becomes (1, 1). The error is logged and the
        // call goes on, so the graphic stays visible at its plain size.
        if (scale.ToFloat4().IsNanOrInfinity())
        {
            EngineLog.Error($"Scale is NaN or Infinity: {scale}");
            scale = Vector2.One;
        }

        IGraphicController controller = GetGraphicController(handle);
        controller.SetScale(handle, scale);
        if (updateNow)
            controller.UpdateScale(handle);
    }

    /// <summary>Shows at once.</summary>
    /// <exception cref="ArgumentException">The graphic has gone.</exception>
    public void SetColor(GraphicHandle handle, Color color)
    {
        ThrowIfInvalid(handle, "Invalid graphic handle cannot be set color");
        // Only alpha is limited, so 1.2 becomes 1 and -0.1 becomes 0, while red, green and blue
        // pass as they are.
        GetGraphicController(handle).SetColor(handle, color.WithAlpha(Math.Clamp(color.A, 0f, 1f)));
    }

    public void MarkPositionDirty(GraphicHandle handle) => m_dirtyPositions.Mark(handle.LocalId);

    public void MarkScaleDirty(GraphicHandle handle) => m_dirtyScales.Mark(handle.LocalId);

    public void MarkColorDirty(GraphicHandle handle) => m_dirtyColors.Mark(handle.LocalId);

    /// <summary>Shows the position and scale at once.</summary>
    public void UpdateTransform(GraphicHandle handle)
    {
        // Both marks go because the two calls below show the same values now; otherwise
        // ShowChanges would repeat the work. A colour mark stays and waits for the late update.
        m_dirtyPositions.Unmark(handle.LocalId);
        m_dirtyScales.Unmark(handle.LocalId);
        IGraphicController controller = GetGraphicController(handle);
        controller.UpdatePosition(handle);
        controller.UpdateScale(handle);
    }

    /// <summary>
    /// Takes for granted that the controller has given the graphic a transform.
    /// </summary>
    public Transform GetTransform(GraphicHandle handle) => GetGraphic(handle).Transform!;

    /// <inheritdoc cref="GetGraphic(Item)"/>
    public Transform GetTransform(Item item) => GetGraphic(item).Transform!;

    /// <summary>With the offsets, as the scene has seen it last.</summary>
    [PublicAPI]
    public Vector3 GetTransformPosition(GraphicHandle handle) => GetTransform(handle).LocalPosition;

    [PublicAPI]
    public Vector3 GetTransformPosition(Item item) => GetTransform(item).LocalPosition;

    /// <inheritdoc cref="GetTransformPosition(GraphicHandle)"/>
    [PublicAPI]
    public Vector3 GetTransformScale(GraphicHandle handle) => GetTransform(handle).LocalScale;

    [PublicAPI]
    public Vector3 GetTransformScale(Item item) => GetTransform(item).LocalScale;

    /// <inheritdoc cref="Graphic.IsLocked"/>
    public void Lock(GraphicHandle handle) => GetGraphic(handle).Lock();

    [PublicAPI]
    public void Unlock(GraphicHandle handle) => GetGraphic(handle).Unlock();

    [PublicAPI]
    public bool IsLocked(GraphicHandle handle) => GetGraphic(handle).IsLocked;

    /// <inheritdoc cref="IGraphicController.GetSortingLayerValue"/>
    [PublicAPI]
    public int GetSortingLayerValue(GraphicHandle handle) => GetGraphicController(handle).GetSortingLayerValue(handle);

    /// <inheritdoc cref="IGraphicController.GetSortingLayerValue"/>
    [PublicAPI]
    public int GetOrderInLayerValue(GraphicHandle handle) => GetGraphicController(handle).GetOrderInLayerValue(handle);

    /// <param name="layerOffset">So many layers before the board's background.</param>
    public void SetSorting(GraphicHandle handle, int layerOffset, int orderInLayer) =>
        GetGraphicController(handle).SetSortingOffset(handle, layerOffset, orderInLayer);

    public void SetSorting(GraphicHandle handle, SortingOffsetValue lift) => SetSorting(handle, lift.LayerOffset, lift.OrderOffset);

    /// <summary>Draws the graphic before all items.</summary>
    public void BringToFront(GraphicHandle handle, int orderInLayer = 0) => SetSorting(handle, BoardOrder.Front.LayerOffset, orderInLayer);

    /// <summary>
    /// Lasts until the sorting is set again; ResetSorting goes back to the template's layer with
    /// order 0.
    /// </summary>
    public void BringToFront(Item item) => BringToFront(GetOwnedHandle(item));

    /// <summary>Draws the item where its template wants it.</summary>
    public void ResetSorting(Item item) => SetSorting(GetOwnedHandle(item), (int)GetItemTemplate(item.TemplateId).RenderLayer, 0);

    public void UpdateSorting(GraphicHandle handle) => GetGraphicController(handle).UpdateSorting(handle);

    private static void ThrowIfInvalid(GraphicHandle handle, string message)
    {
        if (!handle.IsValid)
            throw new ArgumentException(message, nameof(handle));
    }

    /// <summary>
    /// The capacity must be that of the graphic table, because ids from 0 to capacity - 1 are used
    /// as marks in the dirty sets. BindDependencies passes the same number to both.
    /// </summary>
    private void PrepareTransforms(int capacity)
    {
        m_dirtyPositions.Prepare(capacity);
        m_dirtyScales.Prepare(capacity);
        m_dirtyColors.Prepare(capacity);
        PositionOffset.Prepare(this, capacity);
        RotationOffset.Prepare(this, capacity);
        ScaleOffset.Prepare(this, capacity);
        ColorOffset.Prepare(this, capacity);
        SortingOffset.Prepare(this, capacity);
    }

    /// <summary>
    /// ReleaseAtOnce calls this while the handle is still valid. A new kind of offset has to be
    /// added here and in PrepareTransforms.
    /// </summary>
    private void RemoveOffsets(GraphicHandle handle)
    {
        PositionOffset.RemoveGraphic(handle);
        RotationOffset.RemoveGraphic(handle);
        ScaleOffset.RemoveGraphic(handle);
        ColorOffset.RemoveGraphic(handle);
        SortingOffset.RemoveGraphic(handle);
    }

    /// <summary>
    /// Takes the handle from the place and not from whoever marked it. If another graphic has moved
    /// into the place since, that one is updated with its own current values, which does no harm.
    /// </summary>
    private void ShowChanges()
    {
        // Whoever was released meanwhile left an empty place.
        foreach (int id in m_dirtyPositions.Take())
            m_graphics[id].Controller?.UpdatePosition(m_graphics[id].Handle);
        foreach (int id in m_dirtyScales.Take())
            m_graphics[id].Controller?.UpdateScale(m_graphics[id].Handle);
        foreach (int id in m_dirtyColors.Take())
            m_graphics[id].Controller?.UpdateColor(m_graphics[id].Handle);
    }
}
