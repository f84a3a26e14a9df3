/*
 * Multiplies tints starting from white, so a graphic without offsets keeps its colour, and marks
 * the colour as dirty after a change.
 */
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Factors, which multiply.</summary>
public sealed class MultiplicativeColorOffsetManager : GraphicOffsetManager<Color>
{
    private protected override Color DefaultValue => Color.White;

    private protected override Color Aggregate(Color value, Color others) => value * others;

    private protected override void UpdateController(GraphicHandle handle) => Manager.MarkColorDirty(handle);
}
