/*
 * Shows loose texts with world texts from the scene's pool. Creation rents one, fills in its text,
 * size and place, and makes it the graphic's target, which later updates and the release go
 * through. ResolveDependencies must run first, and each text goes back to the pool only when its
 * graphic is released.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Draws text over the board. No template is drawn this way.</summary>
public sealed class TextGraphicController : BaseGraphicController<TextGraphicController>
{
    private TextPool? m_textPool;

    public override int ControllerId => 4;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_textPool = sceneContainer.Resolve<TextPool>();
    }

    public override ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item) => throw new NotSupportedException();

    /// <summary>The caller releases the text.</summary>
    /// <param name="font">The text's usual one unless it is given.</param>
    public ref Graphic CreateGraphic(ReadOnlySpan<char> text, out GraphicHandle gHandle, Vector3 position, float fontSize, Font? font = null)
    {
        WorldText drawn = m_textPool!.Rent();
        drawn.Layout.SetText(text);
        drawn.Layout.FontSize = fontSize;
        // Without a font the text keeps the one that TextPool sets when it makes a text or takes
        // it back, so a special font doesn't reach the next renter.
        if (font is not null)
            drawn.Layout.Font = font;
        drawn.Transform.Position = position;

        ref Graphic graphic = ref Allocate(drawn, drawn.Transform, out gHandle);
        // The caller gives a world position but the graphic keeps a local one, so it is read back
        // after the transform has converted it. Under an unscaled, unturned parent at x = 1, a
        // text at x = 3 is stored as 2.
        graphic.Position = drawn.Transform.LocalPosition;
        graphic.BaseScale = Vector2.One;
        return ref graphic;
    }

    [PublicAPI]
    public void UpdateText(GraphicHandle gHandle, ReadOnlySpan<char> text) => GetText(gHandle).Layout.SetText(text);

    public override void UpdateSorting(GraphicHandle handle)
    {
        WorldText text = GetText(handle);
        (text.SortingLayer, text.SortingOrder) = CalculateFinalSorting(handle);
    }

    /// <summary>
    /// Texts stay in the white that the pool gives them; code that tints graphics of all kinds must
    /// leave them out.
    /// </summary>
    public override void SetColor(GraphicHandle handle, Color color) => throw new NotSupportedException();

    public override void ReleaseGraphicContent(ref Graphic graphic)
    {
        base.ReleaseGraphicContent(ref graphic);
        m_textPool!.Release((WorldText)graphic.Target!);
        graphic.Transform = null;
        graphic.Target = null;
    }

    private WorldText GetText(GraphicHandle handle) => (WorldText)Manager.GetGraphic(handle).Target!;
}
