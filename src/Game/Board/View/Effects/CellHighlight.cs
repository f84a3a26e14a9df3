using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>A cell that is lit.</summary>
/// <param name="Duration">The seconds in which it fades.</param>
/// <param name="Time">The seconds since it began to fade.</param>
internal readonly record struct CellHighlight(int Cell, SpriteMeshRenderer Renderer, Color Color, float Duration, float Time);
