using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// The one vertex of all meshes. <paramref name="Uv1"/> is free for the shader: text keeps its sharpness there, trails
/// the divisor of their perspective and their edges at -1 and 1.
/// </summary>
public record struct Vertex(Vector3 Position, Color Color, Vector2 Uv, Vector2 Uv1 = default);
