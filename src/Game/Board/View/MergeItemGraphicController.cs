/*
 * Takes the controller id 1. By its signatures, creation hands back a graphic by reference along
 * with a handle, and later sorting and colour changes name the graphic by that handle alone.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Draws an item by its icon.</summary>
public sealed class MergeItemGraphicController : BaseGraphicController<MergeItemGraphicController>
{
    public override int ControllerId => 1;

    public override ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item) => throw new NotImplementedException();

    public override void UpdateSorting(GraphicHandle handle) => throw new NotImplementedException();

    public override void SetColor(GraphicHandle handle, Color color) => throw new NotImplementedException();
}
