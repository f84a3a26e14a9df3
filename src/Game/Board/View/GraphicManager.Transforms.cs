using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <content>Where a graphic is and how it looks. Positions are in slots; scenes see most changes once a frame.</content>
public sealed partial class GraphicManager
{
    public PositionOffsetManager PositionOffset { get; } = new();

    public RotationOffsetManager RotationOffset { get; } = new();

    public ScaleOffsetManager ScaleOffset { get; } = new();

    public MultiplicativeColorOffsetManager ColorOffset { get; } = new();

    public SortingOffsetManager SortingOffset { get; } = new();

    /// <summary>Without the offsets.</summary>
    public Vector3 GetPosition(GraphicHandle handle) => GetGraphic(handle).Position;

    /// <param name="updateNow">Whether the scene is to see it at once.</param>
    public void SetPosition(GraphicHandle handle, Vector3 position, bool updateNow = false) => throw new NotImplementedException();

    public void AddPosition(GraphicHandle handle, Vector3 delta) => SetPosition(handle, GetPosition(handle) + delta);

    /// <inheritdoc cref="SetPosition"/>
    public void SetScale(GraphicHandle handle, Vector2 scale, bool updateNow = false) => throw new NotImplementedException();

    public void SetColor(GraphicHandle handle, Color color) => throw new NotImplementedException();

    public void MarkPositionDirty(GraphicHandle handle) => throw new NotImplementedException();

    public void MarkScaleDirty(GraphicHandle handle) => throw new NotImplementedException();

    public void MarkColorDirty(GraphicHandle handle) => throw new NotImplementedException();

    /// <summary>Shows the position and scale at once.</summary>
    public void UpdateTransform(GraphicHandle handle) => throw new NotImplementedException();

    public Transform GetTransform(GraphicHandle handle) => GetGraphic(handle).Transform!;

    /// <inheritdoc cref="GetGraphic(Item)"/>
    public Transform GetTransform(Item item) => GetGraphic(item).Transform!;

    /// <param name="layerOffset">So many layers before the board's background.</param>
    public void SetSorting(GraphicHandle handle, int layerOffset, int orderInLayer) => throw new NotImplementedException();

    /// <summary>Draws the graphic before all items.</summary>
    public void BringToFront(GraphicHandle handle, int orderInLayer = 0) => throw new NotImplementedException();

    public void BringToFront(Item item) => BringToFront(GetOwnedHandle(item));

    /// <summary>Draws the item where its template wants it.</summary>
    public void ResetSorting(Item item) => throw new NotImplementedException();

    public void UpdateSorting(GraphicHandle handle) => GetGraphicController(handle).UpdateSorting(handle);
}
