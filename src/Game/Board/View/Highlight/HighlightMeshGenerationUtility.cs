/*
 * Turns a map of highlighted cells into a triangulated mesh. Generate gets the outline from
 * GetVertices and has UTriangulator cut it into triangles. GetVertices reduces the first border
 * path to its right-angled corners, pushes these outwards and then replaces them with curves. That
 * order matters, since the diagonal offset is meant for corners and the curves must start from the
 * shifted positions. Directions are measured in the board's plane, and the outline is treated as a
 * closed ring throughout.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>Covers a group of cells with a flat mesh that has a margin and rounded corners.</summary>
public static class HighlightMeshGenerationUtility
{
    /// <summary>
    /// In degrees: turns between 89 and 91 pass as right angles.
    /// </summary>
    private const float AngleTolerance = 1f;
    private const float SmallestLength = 0.00001f;

    /// <summary>A normal with less of a share in one axis doesn't belong to a corner.</summary>
    private const float SmallestDiagonalShare = 0.1f;

    /// <inheritdoc cref="GetVertices"/>
    public static void Generate(
        BoardViewManager boardViewManager, int width, int height, ReadOnlySpan<bool> highlightMap, Mesh? targetMesh,
        float vertexOffset, int cornerPointCount, float cornerSmoothDistance)
    {
        if (targetMesh is null)
            return;

        // Cleared before the map is checked, so an empty map leaves an empty mesh instead of the
        // previous shape.
        targetMesh.Clear();
        if (!highlightMap.IsEmpty)
        {
            using UList<Vector3> points = GetVertices(boardViewManager, highlightMap, width, height, vertexOffset, cornerPointCount, cornerSmoothDistance);
            using UList<int> indices = new UTriangulator(points).Triangulate(3 * points.Count);
            // Vertices keep the outline's order because the triangulator's indices are positions
            // in that list.
            foreach (Vector3 point in points)
                targetMesh.Vertices.Add(new Vertex(point, Color.White, default));
            targetMesh.Indices.AddRange(indices.AsSpan());
        }

        targetMesh.MarkChanged();
    }

    /// <summary>Follows the outer edge of the first group of cells; further groups and holes are logged and left out.</summary>
    /// <param name="vertexOffset">The margin in cells.</param>
    /// <param name="cornerSmoothDistance">How far before a corner its curve begins.</param>
    public static UList<Vector3> GetVertices(
        BoardViewManager boardViewManager, ReadOnlySpan<bool> highlightMap, int width, int height,
        float vertexOffset, int cornerPointCount, float cornerSmoothDistance)
    {
        List<BorderPath> paths = PathUtility.FindPaths(boardViewManager, highlightMap, width, height);
        if (paths.Count > 1)
            EngineLog.Error("More than one path found. Not supported. Only the first path will be used.");

        using UList<Vector3> corners = RemoveNonPerpendicularPoints(paths.Count > 0 ? CollectionsMarshal.AsSpan(paths[0].Path) : []);
        AddOffsetsToPositions(corners.AsSpan(), vertexOffset);
        // This list is handed to the caller, who has to dispose of it, as Generate does.
        UList<Vector3> outline = new(Math.Max(corners.Count * cornerPointCount, 1), Allocator.Persistent);
        for (int i = 0; i < corners.Count; i++)
        {
            (Vector3 incoming, Vector3 outgoing) = GetDirections(corners.AsSpan(), i);
            // Turns of 91 degrees or more add no points. A zero direction measures 0 and passes.
            if (GetDegrees(incoming, outgoing) >= 90f + AngleTolerance)
                continue;
            Vector3 before = corners[i] - (incoming * cornerSmoothDistance);
            Vector3 after = corners[i] + (outgoing * cornerSmoothDistance);
            AddCurve(outline, [before, corners[i], after], cornerPointCount);
        }

        return outline;
    }

    /// <summary>The points at which a closed line turns by a right angle. The list lasts a frame.</summary>
    public static UList<Vector3> RemoveNonPerpendicularPoints(ReadOnlySpan<Vector3> positions)
    {
        UList<Vector3> corners = new(Math.Max(positions.Length, 1), Allocator.Temp);
        for (int i = 0; i < positions.Length; i++)
        {
            (Vector3 incoming, Vector3 outgoing) = GetDirections(positions, i);
            // Straight stretches measure 0 and drop out; left and right turns both measure 90 and
            // stay.
            if (Math.Abs(GetDegrees(incoming, outgoing) - 90f) < AngleTolerance)
                corners.Add(positions[i]);
        }

        return corners;
    }

    /// <summary>Moves the edges of a clockwise outline outwards.</summary>
    public static void AddOffsetsToPositions(Span<Vector3> positions, float offset)
    {
        // All offsets are worked out before any point moves, because each one depends on the
        // unmoved neighbours.
        Span<Vector3> offsets = stackalloc Vector3[positions.Length];
        for (int i = 0; i < positions.Length; i++)
        {
            (Vector3 incoming, Vector3 outgoing) = GetDirections(positions, i);
            // Going up and then right, the directions (0, 1) and (1, 0) give the normal (-0.71,
            // 0.71). With an offset of 0.1 and the factor √2 the corner moves by (-0.1, 0.1), so
            // both edges shift by the full 0.1.
            Vector3 normal = Flatten(Vector3.Cross(Vector3.UnitZ, incoming + outgoing));
            bool isCorner = Math.Abs(normal.X) > SmallestDiagonalShare && Math.Abs(normal.Y) > SmallestDiagonalShare;
            offsets[i] = normal * offset * (isCorner ? MathF.Sqrt(2f) : 1f);
        }

        for (int i = 0; i < positions.Length; i++)
            positions[i] += offsets[i];
    }

    private static void AddCurve(UList<Vector3> outline, ReadOnlySpan<Vector3> controls, int pointCount)
    {
        using UList<Vector3> samples = Bezier.GenerateSamples(controls, pointCount);
        outline.Add(controls[0]);
        for (int i = 1; i < samples.Count - 1; i++)
        {
            // Inner samples already in the outline are skipped; the curve's two ends are added
            // without this check.
            if (!MemoryExtensions.Contains(outline.AsSpan(), samples[i]))
                outline.Add(samples[i]);
        }

        outline.Add(controls[^1]);
    }

    /// <summary>
    /// Wraps at both ends: of four points, the first follows the last, and the last leads to the
    /// first.
    /// </summary>
    private static (Vector3 Incoming, Vector3 Outgoing) GetDirections(ReadOnlySpan<Vector3> ring, int i) =>
        (Flatten(ring[i] - ring[i > 0 ? i - 1 : ^1]), Flatten(ring[(i + 1) % ring.Length] - ring[i]));

    /// <summary>Of length 1 in the board's plane, or zero.</summary>
    private static Vector3 Flatten(Vector3 way)
    {
        way.Z = 0f;
        return way.Length() > SmallestLength ? Vector3.Normalize(way) : Vector3.Zero;
    }

    /// <summary>
    /// Rounding can push the dot product of unit vectors slightly past 1, where Acos would give
    /// NaN, hence the clamp.
    /// </summary>
    private static float GetDegrees(Vector3 a, Vector3 b) =>
        a == Vector3.Zero || b == Vector3.Zero ? 0f : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector3.Dot(a, b), -1f, 1f)));
}
