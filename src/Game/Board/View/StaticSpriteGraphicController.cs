using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Draws a single picture.</summary>
public sealed class StaticSpriteGraphicController : BaseGraphicController<StaticSpriteGraphicController>
{
    public override int ControllerId => 0;

    public override ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item) => throw new NotImplementedException();

    /// <summary>Draws a picture that belongs to no template. The caller releases it.</summary>
    /// <param name="size">The slots that it is to fill.</param>
    public ref Graphic CreateGraphic(Sprite sprite, int size, float scaleMultiplier, bool usesShadow, out GraphicHandle gHandle) =>
        throw new NotImplementedException();

    public override void UpdateSorting(GraphicHandle handle) => throw new NotImplementedException();

    public override void SetColor(GraphicHandle handle, Color color) => throw new NotImplementedException();
}
