using System.Numerics;

namespace Tallbrook.Engine.Graphics;

public sealed partial class LineRenderer
{
    private const float StepsPerQuarterTurn = 12f;
    private const float ShortestStretch = 1e-5f;

    private readonly List<Vector3> m_path = [];

    /// <summary>The part of the texture that lies on the band.</summary>
    private Rect m_uv;

    private void Refresh()
    {
        if (!m_isStale)
            return;
        m_isStale = false;
        m_mesh.Clear();
        m_uv = Sprite?.UvRect ?? new Rect(0f, 0f, 1f, 1f);
        float length = TracePath();
        bool isClosed = m_path.Count > 2 && (m_isLoop || Vector3.Distance(m_path[0], m_path[^1]) <= ShortestStretch);
        if (isClosed && m_isLoop)
        {
            length += Vector3.Distance(m_path[^1], m_path[0]);
            m_path.Add(m_path[0]);
        }

        if (m_path.Count > 1)
            AddBand(length, isClosed);
        m_mesh.MarkChanged();
    }

    /// <summary>Collects the points without repetitions and returns the length of the line through them.</summary>
    private float TracePath()
    {
        m_path.Clear();
        float length = 0f;
        foreach (Vector3 point in m_points)
        {
            float step = m_path.Count == 0 ? 0f : Vector3.Distance(m_path[^1], point);
            if (m_path.Count > 0 && step <= ShortestStretch)
                continue;
            m_path.Add(point);
            length += step;
        }

        return length;
    }

    private void AddBand(float length, bool isClosed)
    {
        int last = m_path.Count - 1;
        float passed = 0f;
        for (int i = 0; i <= last; i++)
        {
            Vector3 before = m_path[i > 0 ? i - 1 : isClosed ? last - 1 : 0];
            Vector3 after = m_path[i < last ? i + 1 : isClosed ? 1 : last];
            if (i > 0)
                passed += Vector3.Distance(before, m_path[i]);
            float u = passed / (m_isTiled ? m_width : length);
            // A closed band goes around its first corner at its end.
            AddCorner(m_path[i], m_path[i] - before, after - m_path[i], m_width / 2f, u, isTurning: !isClosed || i > 0);
        }
    }

    /// <summary>Goes around a point: one side turns in steps, the other stands where the two edges meet.</summary>
    /// <param name="isTurning">Without it only the end of the turn is added.</param>
    private void AddCorner(Vector3 point, Vector3 incoming, Vector3 outgoing, float halfWidth, float u, bool isTurning)
    {
        Vector2 from = Side(incoming == Vector3.Zero ? outgoing : incoming);
        Vector2 to = Side(outgoing == Vector3.Zero ? incoming : outgoing);
        float turn = MathF.Atan2((from.X * to.Y) - (from.Y * to.X), Vector2.Dot(from, to));
        if (MathF.Abs(turn) < 0.001f)
        {
            AddPair(point, to * halfWidth, -to * halfWidth, u);
            return;
        }

        // The inner side can't reach back farther than the shorter of the two stretches.
        float reach = MathF.Min(
            halfWidth / MathF.Max(MathF.Cos(turn / 2f), 0.001f),
            MathF.Min(incoming.Length(), outgoing.Length()));
        Vector2 inner = Turn(from, turn / 2f) * MathF.Sign(turn) * MathF.Max(reach, halfWidth);
        int steps = (int)MathF.Ceiling(MathF.Abs(turn) / (MathF.PI / 2f) * StepsPerQuarterTurn);
        for (int step = isTurning ? 0 : steps; step <= steps; step++)
        {
            Vector2 outer = Turn(from, turn * step / steps) * -MathF.Sign(turn) * halfWidth;
            if (turn > 0f)
                AddPair(point, inner, outer, u);
            else
                AddPair(point, outer, inner, u);
        }
    }

    /// <summary>Adds the next two vertices of the band and the triangles back to the two before.</summary>
    private void AddPair(Vector3 point, Vector2 left, Vector2 right, float u)
    {
        int next = m_mesh.Vertices.Count;
        m_mesh.Vertices.Add(new Vertex(point + new Vector3(left, 0f), Color.White, m_uv.Min + (new Vector2(u, 1f) * m_uv.Size)));
        m_mesh.Vertices.Add(new Vertex(point + new Vector3(right, 0f), Color.White, m_uv.Min + (new Vector2(u, 0f) * m_uv.Size)));
        if (next > 0)
            m_mesh.Indices.AddRange([next - 2, next - 1, next, next, next - 1, next + 1]);
    }

    /// <summary>The direction to the left of a stretch.</summary>
    private static Vector2 Side(Vector3 stretch) => Vector2.Normalize(new Vector2(-stretch.Y, stretch.X));

    private static Vector2 Turn(Vector2 direction, float angle)
    {
        (float sin, float cos) = MathF.SinCos(angle);
        return new Vector2((direction.X * cos) - (direction.Y * sin), (direction.X * sin) + (direction.Y * cos));
    }
}
