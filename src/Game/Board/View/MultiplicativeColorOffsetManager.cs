using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>Factors, which multiply.</summary>
public sealed class MultiplicativeColorOffsetManager : GraphicOffsetManager<Color>;
