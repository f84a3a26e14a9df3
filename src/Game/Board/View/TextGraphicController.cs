using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;

namespace Tallbrook.Board.View;

/// <summary>Draws text over the board. No template is drawn this way.</summary>
public sealed class TextGraphicController : BaseGraphicController<TextGraphicController>
{
    public override int ControllerId => 4;

    public override ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item) => throw new NotSupportedException();

    /// <summary>The caller releases the text.</summary>
    /// <param name="font">The text's usual one unless it is given.</param>
    public ref Graphic CreateGraphic(ReadOnlySpan<char> text, out GraphicHandle gHandle, Vector3 position, float fontSize, Font? font = null) =>
        throw new NotImplementedException();

    public void UpdateText(GraphicHandle gHandle, ReadOnlySpan<char> text) => throw new NotImplementedException();

    public override void UpdateSorting(GraphicHandle handle) => throw new NotImplementedException();

    public override void SetColor(GraphicHandle handle, Color color) => throw new NotSupportedException();
}
