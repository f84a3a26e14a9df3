/*
 * Keeps each graphic's own position, rotation, scale, colour and sorting apart from the passing
 * offsets held by the GraphicManager, and joins the two when the graphic is updated. SetPosition
 * and SetScale only store the value and mark the handle dirty, so the transform changes with a
 * later update, while rotation and sorting offsets take effect at once. Deriving classes make
 * graphics through Allocate and apply colour and sorting themselves, with helpers here for the
 * joined values. Nearly everything goes through Manager, so ResolveDependencies has to run first.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>
/// What the controllers of all types of graphics have in common: putting a graphic's own values and its offsets together.
/// </summary>
/// <typeparam name="T">The deriving class itself.</typeparam>
public abstract class BaseGraphicController<T> : GameSystem<T>, IGraphicController
    where T : BaseGraphicController<T>
{
    /// <summary>
    /// The difference in position that still counts as no move, which spares the graphic a needless
    /// update.
    /// </summary>
    private const float Tolerance = 0.0001f;

    public abstract int ControllerId { get; }

    protected GraphicManager Manager { get; private set; } = null!;

    /// <summary>
    /// Overrides must call this one, since Manager is null until then and the controller would not
    /// be registered.
    /// </summary>
    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        Manager = boardContainer.Resolve<GraphicManager>();
        Manager.AddController(this);
    }

    public abstract ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item);

    public virtual void OnPostCreateItemGraphic(ItemTemplate template, Item item, GraphicHandle handle)
    {
    }

    /// <summary>
    /// Stops the tweens, as one that kept running could go on writing to a graphic that has been
    /// given up.
    /// </summary>
    public virtual void ReleaseGraphicContent(ref Graphic graphic)
    {
        graphic.PositionTweenHandle.Kill();
        graphic.RotationTweenHandle.Kill();
        graphic.ScaleTweenHandle.Kill();
        graphic.ColorTweenHandle.Kill();
        graphic.CustomTweenHandle.Kill();
    }

    public virtual void SetPosition(GraphicHandle handle, Vector3 position)
    {
        ref Graphic graphic = ref Manager.GetGraphic(handle);
        if (!IsDrawn(graphic, "Cannot set position. Invalid graphic.") || graphic.Position.Approximately(position, Tolerance))
            return;
        graphic.Position = position;
        Manager.MarkPositionDirty(handle);
    }

    /// <summary>
    /// An invalid handle is passed over silently, but a valid handle to an invalid graphic is
    /// logged. A locked graphic keeps its transform as it is, though SetPosition still stores new
    /// values for it.
    /// </summary>
    public virtual void UpdatePosition(GraphicHandle handle)
    {
        if (!handle.IsValid)
            return;
        ref Graphic graphic = ref Manager.GetGraphic(handle);
        if (!IsDrawn(graphic, "Cannot update position. Invalid graphic.") || graphic.IsLocked)
            return;
        // The returned flag is ignored, here and in the other updates, so they count on a neutral
        // value where no offset exists: zero for a position, identity for a rotation, one for a
        // scale or tint.
        Manager.PositionOffset.TryGetAggregateValue(handle, out Vector3 offset);
        graphic.Transform!.LocalPosition = graphic.Position + offset;
    }

    public void SetRotation(GraphicHandle handle, Quaternion rotation)
    {
        ref Graphic graphic = ref Manager.GetGraphic(handle);
        if (!IsDrawn(graphic, "Cannot set rotation. Invalid graphic."))
            return;
        graphic.Rotation = rotation;
        UpdateRotation(handle);
    }

    public void UpdateRotation(GraphicHandle handle)
    {
        if (!handle.IsValid)
            return;
        ref Graphic graphic = ref Manager.GetGraphic(handle);
        if (!IsDrawn(graphic, "Cannot update rotation. Invalid graphic."))
            return;
        Manager.RotationOffset.TryGetAggregateValue(handle, out Quaternion offset);
        // The order matters: the graphic's own rotation is applied first, then the offset about
        // the parent's axes. Swapped, the offset would turn about the graphic's own axes.
        graphic.Transform!.LocalRotation = offset * graphic.Rotation;
    }

    [PublicAPI]
    public Vector2 GetScale(GraphicHandle handle) => Manager.GetGraphic(handle).Scale;

    [PublicAPI]
    public Color GetColor(GraphicHandle handle) => Manager.GetGraphic(handle).Color;

    /// <summary>
    /// Takes the value unchecked; one that is not finite is caught in UpdateScale.
    /// </summary>
    public virtual void SetScale(GraphicHandle handle, Vector2 scale)
    {
        Manager.GetGraphic(handle).Scale = scale;
        Manager.MarkScaleDirty(handle);
    }

    public virtual void UpdateScale(GraphicHandle handle)
    {
        ref Graphic graphic = ref Manager.GetGraphic(handle);
        Manager.ScaleOffset.TryGetAggregateValue(handle, out Vector3 offset);
        offset = OrOne(offset, "Invalid aggregate scale value");
        // Base scale, own scale and offset are multiplied: 0.5, 2 and 1.2 give 1.2. Depth is held
        // at 1 whatever the offset says.
        Vector3 scale = OrOne(new Vector3(graphic.BaseScale * graphic.Scale, 1f) * offset, "Invalid scale value") with { Z = 1f };
        // A pooled object that handles scale itself is told of it too; the transform is set in
        // either case.
        if (graphic.Target is PoolObject { CustomReference: IScalable scalable })
            scalable.SetScale(scale);
        graphic.Transform!.LocalScale = scale;
    }

    public abstract void SetColor(GraphicHandle handle, Color color);

    /// <summary>
    /// Sends the stored colour through SetColor again, so that a changed tint can show without a
    /// new colour.
    /// </summary>
    public void UpdateColor(GraphicHandle handle) => SetColor(handle, Manager.GetGraphic(handle).Color);

    /// <summary>Shows with the next <see cref="UpdateSorting"/>.</summary>
    [PublicAPI]
    public void SetBaseSorting(GraphicHandle handle, int baseLayerValue, int baseOrderInLayer)
    {
        ref Graphic graphic = ref Manager.GetGraphic(handle);
        (graphic.BaseSortingLayerValue, graphic.BaseOrderInLayer) = (baseLayerValue, baseOrderInLayer);
    }

    public int GetSortingLayerValue(GraphicHandle handle) =>
        SortingUtility.ValueToId(Manager.GetGraphic(handle).BaseSortingLayerValue + Manager.GetGraphic(handle).SortingLayerValueOffset);

    /// <summary>
    /// Leaves out the manager's passing offsets: base 10, own offset 2 and passing offset 5 give 12
    /// here, but 17 in CalculateFinalSorting.
    /// </summary>
    public int GetOrderInLayerValue(GraphicHandle handle) =>
        Manager.GetGraphic(handle).BaseOrderInLayer + Manager.GetGraphic(handle).SortingOrderOffsetInLayer;

    public void SetSortingOffset(GraphicHandle handle, int layerOffset, int orderOffsetInLayer)
    {
        ref Graphic graphic = ref Manager.GetGraphic(handle);
        graphic.SortingLayerValueOffset = layerOffset;
        graphic.SortingOrderOffsetInLayer = orderOffsetInLayer;
        UpdateSorting(handle);
    }

    public abstract void UpdateSorting(GraphicHandle handle);

    public virtual void SetActive(ref Graphic graphic, bool active)
    {
        // The transform may already have been destroyed, in which case there is nothing to switch.
        if (graphic.Transform.Exists())
            graphic.Transform.SceneObject.SetActive(active);
    }

    /// <summary>Takes a place in the table for what draws the graphic.</summary>
    protected ref Graphic Allocate(EngineObject target, Transform transform, out GraphicHandle gHandle)
    {
        ref Graphic graphic = ref Manager.AllocateGraphic(out gHandle);
        // Set before the handle is stored, so that the graphic's own handle names its controller
        // as well.
        gHandle.ControllerId = ControllerId;
        graphic.Handle = gHandle;
        graphic.Target = target;
        graphic.Transform = transform;
        graphic.Controller = this;
        // Gives the graphic a scale of one and marks it dirty, so the base scale reaches the
        // transform with the next update.
        SetScale(gHandle, Vector2.One);
        return ref graphic;
    }

    /// <summary>The colour with all tints.</summary>
    protected Color GetAggregateColor(GraphicHandle handle)
    {
        // Tints multiply the colour, so white leaves it unchanged.
        Manager.ColorOffset.TryGetAggregateValue(handle, out Color tint);
        return Manager.GetGraphic(handle).Color * tint;
    }

    /// <exception cref="ArgumentException">The offsets lead beyond the last layer.</exception>
    protected (int LayerId, int OrderInLayer) CalculateFinalSorting(GraphicHandle handle)
    {
        ref readonly Graphic graphic = ref Manager.GetGraphic(handle);
        Manager.SortingOffset.TryGetAggregateValue(handle, out SortingOffsetValue offset);
        // Offsets are added to the layer's value, and only the sum is turned into an id.
        return (
            SortingUtility.ValueToId(graphic.BaseSortingLayerValue + graphic.SortingLayerValueOffset + offset.LayerOffset),
            graphic.BaseOrderInLayer + graphic.SortingOrderOffsetInLayer + offset.OrderOffset);
    }

    /// <summary>
    /// Logs the failure and leaves it to the caller to stop.
    /// </summary>
    private static bool IsDrawn(in Graphic graphic, string failure)
    {
        if (!graphic.IsValid)
            EngineLog.Error(failure);
        return graphic.IsValid;
    }

    /// <summary>
    /// Keeps a broken number from reaching the transform. The whole vector is replaced, not just
    /// the bad part: (NaN, 2, 1) becomes (1, 1, 1).
    /// </summary>
    private static Vector3 OrOne(Vector3 scale, string failure)
    {
        if (!scale.IsNanOrInfinity())
            return scale;
        EngineLog.Error($"{failure}: {scale}");
        return Vector3.One;
    }
}
