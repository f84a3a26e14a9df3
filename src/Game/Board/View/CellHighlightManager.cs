using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.View;

/// <summary>Lets cells flash.</summary>
public sealed class CellHighlightManager : GameSystem<CellHighlightManager>
{
    /// <summary>A cell that is lit already stays as it is.</summary>
    /// <param name="idleDuration">The seconds before it fades.</param>
    public void AddHighlight(int cell, Color color, float durationMultiplier = 1f, float idleDuration = 0f) => throw new NotImplementedException();

    /// <summary>Lights the cells of the range from the centre outwards. Ends with the last one.</summary>
    /// <inheritdoc cref="AddHighlight"/>
    public Promise AddHighlightRippleAsync(
        int origin, RangeParameters range, float explosionSpeedMultiplier, float durationMultiplier, float idleDuration) =>
        throw new NotImplementedException();
}
