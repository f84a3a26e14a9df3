using System.Numerics;

namespace Tallbrook.Board.View;

/// <summary>Offsets in slots, which add up.</summary>
public sealed class PositionOffsetManager : GraphicOffsetManager<Vector3>;
