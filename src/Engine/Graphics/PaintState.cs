using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>Everything but the triangles that one piece of geometry is drawn with.</summary>
/// <param name="Texture">Takes the place of the material's main texture when set.</param>
/// <param name="Tint">Multiplies the vertex colours and the material's colour.</param>
/// <param name="Clip">In pixels of the view, from the bottom left; null draws everywhere.</param>
public readonly record struct PaintState(
    Material Material,
    Matrix4x4 LocalToWorld,
    Color Tint,
    Texture? Texture = null,
    PropertyBlock? Properties = null,
    Rect? Clip = null);
