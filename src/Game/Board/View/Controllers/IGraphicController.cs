using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Draws the graphics of one type.</summary>
public interface IGraphicController
{
    /// <summary>Its place among the controllers.</summary>
    int ControllerId { get; }

    /// <param name="item">Invalid for a graphic that belongs to no item.</param>
    ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item);

    /// <summary>Runs when the graphic of an item stands in its place.</summary>
    void OnPostCreateItemGraphic(ItemTemplate template, Item item, GraphicHandle handle);

    /// <summary>Gives back what draws the graphic.</summary>
    void ReleaseGraphicContent(ref Graphic graphic);

    void SetPosition(GraphicHandle handle, Vector3 position);

    void UpdatePosition(GraphicHandle handle);

    void SetRotation(GraphicHandle handle, Quaternion rotation);

    void UpdateRotation(GraphicHandle handle);

    void SetScale(GraphicHandle handle, Vector2 scale);

    void UpdateScale(GraphicHandle handle);

    void SetColor(GraphicHandle handle, Color color);

    void UpdateColor(GraphicHandle handle);

    void SetSortingOffset(GraphicHandle handle, int layerOffset, int orderOffsetInLayer);

    void UpdateSorting(GraphicHandle handle);

    /// <summary>Without the offsets that others have added for a while.</summary>
    int GetSortingLayerValue(GraphicHandle handle);

    /// <inheritdoc cref="GetSortingLayerValue"/>
    int GetOrderInLayerValue(GraphicHandle handle);

    void SetActive(ref Graphic graphic, bool active);
}
