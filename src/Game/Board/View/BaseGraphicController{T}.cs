/*
 * Sets the shape of a graphic controller: a deriving class must supply its id, creation, sorting
 * and colour, and may override how position and scale are handled. The rotation methods and
 * UpdateColor are not virtual, so they stay the same for all deriving classes. Graphics are
 * addressed by handle, except for release and activation, which take the graphic itself by
 * reference.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>What the controllers of all types of graphics have in common.</summary>
/// <typeparam name="T">The deriving class itself.</typeparam>
public abstract class BaseGraphicController<T> : GameSystem<T>, IGraphicController
    where T : BaseGraphicController<T>
{
    public abstract int ControllerId { get; }

    /// <summary>The width of a slot.</summary>
    protected float SlotSize { get; private set; }

    /// <summary>
    /// Returns a reference, so the caller can change the graphic in place, and gives out the handle
    /// by which the other methods find it.
    /// </summary>
    public abstract ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item);

    public abstract void UpdateSorting(GraphicHandle handle);

    public abstract void SetColor(GraphicHandle handle, Color color);

    public virtual void ReleaseGraphicContent(ref Graphic graphic) => throw new NotImplementedException();

    public virtual void SetPosition(GraphicHandle handle, Vector3 position) => throw new NotImplementedException();

    public virtual void UpdatePosition(GraphicHandle handle) => throw new NotImplementedException();

    public void SetRotation(GraphicHandle handle, Quaternion rotation) => throw new NotImplementedException();

    public void UpdateRotation(GraphicHandle handle) => throw new NotImplementedException();

    public virtual void SetScale(GraphicHandle handle, Vector2 scale) => throw new NotImplementedException();

    public virtual void UpdateScale(GraphicHandle handle) => throw new NotImplementedException();

    public void UpdateColor(GraphicHandle handle) => throw new NotImplementedException();

    public virtual void SetSortingOffset(GraphicHandle handle, int layerOffset, int orderOffsetInLayer) => throw new NotImplementedException();

    public virtual void SetActive(ref Graphic graphic, bool active) => throw new NotImplementedException();
}
