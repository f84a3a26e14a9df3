/*
 * Builds sprite meshes, either as the sprite's own triangles, cut finer on request, or as a
 * nine-slice grid, and caches the shared ones. The GetShared methods look a mesh up by sprite and
 * then by subdivisions or size, and call a Generate method when none fits. The Generate methods
 * can also be called directly for a mesh that the caller owns. Shared meshes go to several
 * renderers at once, so they must not be changed by those who get them.
 */
using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Makes the meshes that sprites are drawn with and shares them among renderers. Main thread only.</summary>
public static class SpriteMeshUtility
{
    /// <summary>
    /// Sides below this get the empty mesh when shared; it is also the floor that keeps the
    /// nine-slice from dividing by zero.
    /// </summary>
    private const float SmallestSize = 0.0001f;

    /// <summary>
    /// The keys are weak, so the cache alone doesn't keep a sprite alive, and its entries go with
    /// it.
    /// </summary>
    private static readonly ConditionalWeakTable<Sprite, Dictionary<SharedMeshLookupKey, SharedMesh>> s_sharedMeshes = [];
    /// <summary>
    /// Scratch space that all calls of Subdivide share, which is one reason to stay on the main
    /// thread.
    /// </summary>
    private static readonly List<int> s_subdividedIndices = new(256);
    private static Mesh? s_atlasTextureMissingMesh;

    public static readonly Mesh EmptyMesh = new("EmptyMesh");

    /// <summary>A triangle that stands for sprites whose texture isn't loaded.</summary>
    public static Mesh AtlasTextureMissingMesh
    {
        get
        {
            // Made at first use, and made again if the mesh has been destroyed since.
            if (!s_atlasTextureMissingMesh.Exists())
            {
                s_atlasTextureMissingMesh = new Mesh("AtlasTextureMissingMesh");
                s_atlasTextureMissingMesh.Vertices.AddRange(
                [
                    new Vertex(new Vector3(-0.5f, -0.5f, 0f), Color.White, new Vector2(0f, 0f)),
                    new Vertex(new Vector3(0.5f, -0.5f, 0f), Color.White, new Vector2(1f, 0f)),
                    new Vertex(new Vector3(0f, 0.5f, 0f), Color.White, new Vector2(0.5f, 1f)),
                ]);
                s_atlasTextureMissingMesh.Indices.AddRange([0, 1, 2]);
                s_atlasTextureMissingMesh.MarkChanged();
            }

            return s_atlasTextureMissingMesh;
        }
    }

    /// <summary>The sprite's own geometry.</summary>
    /// <param name="subdivisions">How often every triangle is cut into four, for shaders that bend sprites.</param>
    public static Mesh GetSharedSimpleMesh(Sprite sprite, int subdivisions) =>
        GetShared(sprite, SharedMeshLookupKey.Create(subdivisions));

    /// <summary>A nine-slice that stays in memory for each size asked for.</summary>
    public static Mesh GetSharedSlicedMesh(Sprite sprite, Vector2 size) =>
        size.X < SmallestSize || size.Y < SmallestSize ? EmptyMesh : GetShared(sprite, SharedMeshLookupKey.Create(size));

    /// <summary>A mesh of its own, which the caller may change.</summary>
    /// <inheritdoc cref="GetSharedSimpleMesh"/>
    public static Mesh GenerateSimpleMesh(Sprite sprite, int subdivisions)
    {
        if (sprite is null)
            throw new ArgumentNullException(nameof(sprite), "Sprite is null");
        Mesh mesh = new(string.Create(CultureInfo.InvariantCulture, $"Shared_{sprite.Name}_{subdivisions}"));
        mesh.Vertices.AddRange(sprite.Vertices);
        foreach (ushort index in sprite.Triangles)
            mesh.Indices.Add(index);
        // Each pass makes four triangles of one and adds three vertices for each: a quad of 4
        // vertices and 2 triangles becomes 10 and 8, then 34 and 32. Zero leaves the geometry as
        // it is.
        for (int i = 0; i < subdivisions; i++)
            Subdivide(mesh);
        mesh.MarkChanged();
        return mesh;
    }

    /// <inheritdoc cref="GenerateSlicedMesh(Sprite, Vector2, Mesh)"/>
    public static Mesh GenerateSlicedMesh(Sprite sprite, Vector2 size)
    {
        Mesh mesh = new("Sliced_" + sprite.Name);
        GenerateSlicedMesh(sprite, size, mesh);
        return mesh;
    }

    /// <summary>Stretches the sprite to the size around the origin. Borders keep their width as long as both fit.</summary>
    public static void GenerateSlicedMesh(Sprite sprite, Vector2 size, Mesh mesh)
    {
        Vector4 border = sprite.Border;
        Vector2 pixels = sprite.PixelRect.Size;
        Rect uv = sprite.Texture is null ? new Rect(0f, 0f, 1f, 1f) : sprite.UvRect;
        // Borders are in pixels: X and Y lie at the low edges, Z and W at the high ones.
        Vector2 low = new(border.X, border.Y);
        Vector2 high = new(border.Z, border.W);

        // Borders that don't fit shrink with everything else.
        Vector2 layout = Vector2.Max(Vector2.Max(size, (low + high) / sprite.PixelsPerUnit), new Vector2(SmallestSize));
        // Below 1 only on an axis where the borders don't fit. With borders of 60 pixels each, 100
        // pixels per unit and a size of 1, the layout is 1.2 and the scale 0.833, so each border
        // shrinks from 0.6 to 0.5.
        Vector2 scale = size / layout;
        ReadOnlySpan<Vector2> places =
        [
            -layout / 2f, (-layout / 2f) + (low / sprite.PixelsPerUnit), (layout / 2f) - (high / sprite.PixelsPerUnit), layout / 2f,
        ];
        // The borders take their share of the picture whatever the size: 10 of 100 pixels is a
        // tenth of the UV width.
        ReadOnlySpan<Vector2> uvs = [uv.Min, uv.Min + (uv.Size * low / pixels), uv.Max - (uv.Size * high / pixels), uv.Max];

        // Lets a renderer fill the same mesh again at every change of size.
        mesh.Clear();
        for (int row = 0; row < 4; row++)
        {
            for (int column = 0; column < 4; column++)
            {
                Vector3 position = new(places[column].X * scale.X, places[row].Y * scale.Y, 0f);
                mesh.Vertices.Add(new Vertex(position, Color.White, new Vector2(uvs[column].X, uvs[row].Y)));
                // The last row and column only close the quads before them, so 16 vertices make 9
                // quads.
                if (row == 3 || column == 3)
                    continue;
                // Vertices run row by row, so + 4 is the one a row higher: row 1, column 2 is
                // corner 6, with the quad 6, 10, 7 and 7, 10, 11.
                int corner = (row * 4) + column;
                ReadOnlySpan<int> quad = [corner, corner + 4, corner + 1, corner + 1, corner + 4, corner + 5];
                mesh.Indices.AddRange(quad);
            }
        }

        mesh.MarkChanged();
    }

    private static Mesh GetShared(Sprite sprite, SharedMeshLookupKey key)
    {
        Dictionary<SharedMeshLookupKey, SharedMesh> meshes = s_sharedMeshes.GetOrCreateValue(sprite);
        // A cached mesh counts only while it exists and the sprite still has the texture it was
        // built for, as a new atlas can move the UVs.
        if (meshes.TryGetValue(key, out SharedMesh shared) && shared.Mesh.Exists() && shared.Texture == sprite.Texture)
            return shared.Mesh;
        Mesh mesh = key.IsSliced ? GenerateSlicedMesh(sprite, key.Size) : GenerateSimpleMesh(sprite, key.Resolution);
        meshes[key] = new SharedMesh(mesh, sprite.Texture);
        return mesh;
    }

    /// <summary>Cuts every triangle at the middles of its edges. Neighbours don't share the new vertices.</summary>
    private static void Subdivide(Mesh mesh)
    {
        s_subdividedIndices.Clear();
        for (int i = 0; i < mesh.Indices.Count; i += 3)
        {
            int a = mesh.Indices[i];
            int b = mesh.Indices[i + 1];
            int c = mesh.Indices[i + 2];
            // Taken before the vertices are added, so middle is the one between a and b, + 1
            // between b and c, + 2 between a and c. Triangle 0, 1, 2 in a mesh of 4 vertices
            // becomes 0 4 6, 4 1 5, 6 5 2 and 4 5 6, all wound as before.
            int middle = mesh.Vertices.Count;
            mesh.Vertices.AddRange([Between(a, b), Between(b, c), Between(a, c)]);
            s_subdividedIndices.AddRange(
                [a, middle, middle + 2, middle, b, middle + 1, middle + 2, middle + 1, c, middle, middle + 1, middle + 2]);
        }

        // Replaced only now because the loop was still reading the old indices.
        mesh.Indices.Clear();
        mesh.Indices.AddRange(s_subdividedIndices);

        Vertex Between(int first, int second)
        {
            (Vertex from, Vertex to) = (mesh.Vertices[first], mesh.Vertices[second]);
            return new Vertex((from.Position + to.Position) / 2f, Color.White, (from.Uv + to.Uv) / 2f);
        }
    }
}
