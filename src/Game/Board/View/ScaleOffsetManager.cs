using System.Numerics;

namespace Tallbrook.Board.View;

/// <summary>Factors, which multiply.</summary>
public sealed class ScaleOffsetManager : GraphicOffsetManager<Vector3>;
