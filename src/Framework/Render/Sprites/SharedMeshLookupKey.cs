using System.Numerics;

namespace Tallbrook.Framework.Render;

/// <summary>What the meshes of one sprite differ in.</summary>
/// <param name="Size">0 for a simple mesh.</param>
/// <param name="Resolution">How often a simple mesh is subdivided.</param>
internal readonly record struct SharedMeshLookupKey(bool IsSliced, Vector2 Size, int Resolution)
{
    public static SharedMeshLookupKey Create(Vector2 size) => new(true, size, 0);

    public static SharedMeshLookupKey Create(int resolution) => new(false, default, resolution);
}
