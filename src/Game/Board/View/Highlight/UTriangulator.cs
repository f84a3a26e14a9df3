using System.Numerics;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.View;

/// <summary>Cuts a flat polygon into triangles, one ear after the other.</summary>
public readonly struct UTriangulator(UList<Vector3> points)
{
    /// <summary>Points on an edge count as inside.</summary>
    /// <param name="a">The first corner of a counter-clockwise triangle.</param>
    public static bool InsideTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 p) =>
        Cross(c - b, p - b) >= 0f && Cross(a - c, p - c) >= 0f && Cross(b - a, p - a) >= 0f;

    /// <summary>Positive for a counter-clockwise polygon.</summary>
    public float Area()
    {
        float twice = 0f;
        for (int p = points.Count - 1, q = 0; q < points.Count; p = q++)
            twice += Cross(points[p], points[q]);
        return twice / 2f;
    }

    /// <summary>The corners of clockwise triangles, in a list that lasts a frame. A polygon that crosses itself gets only some.</summary>
    /// <param name="trisCount">The capacity of the list.</param>
    public UList<int> Triangulate(int trisCount)
    {
        UList<int> indices = new(Math.Max(trisCount, 1), Allocator.Temp);
        using UList<int> left = new(Math.Max(points.Count, 1), Allocator.Temp);
        bool isCounterClockwise = Area() > 0f;
        for (int i = 0; i < points.Count; i++)
            left.Add(isCounterClockwise ? i : points.Count - 1 - i);

        for (int v = left.Count - 1, tries = 2 * left.Count; left.Count > 2;)
        {
            if (tries-- <= 0)
                return indices;

            int u = v < left.Count ? v : 0;
            v = (u + 1) % left.Count;
            int w = (v + 1) % left.Count;
            if (!Snip(u, v, w, left.AsSpan()))
                continue;
            indices.AddRange([left[u], left[v], left[w]]);
            left.RemoveAt(v);
            tries = 2 * left.Count;
        }

        indices.AsSpan().Reverse();
        return indices;
    }

    /// <summary>Whether three neighbours among the points that are left form an ear.</summary>
    public bool Snip(int u, int v, int w, ReadOnlySpan<int> left)
    {
        Vector3 a = points[left[u]];
        Vector3 b = points[left[v]];
        Vector3 c = points[left[w]];
        if (Cross(b - a, c - a) < float.Epsilon)
            return false;
        for (int i = 0; i < left.Length; i++)
        {
            if (i != u && i != v && i != w && InsideTriangle(a, b, c, points[left[i]]))
                return false;
        }

        return true;
    }

    private static float Cross(Vector3 a, Vector3 b) => (a.X * b.Y) - (a.Y * b.X);
}
