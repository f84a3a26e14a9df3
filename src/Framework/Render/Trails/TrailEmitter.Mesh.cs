/*
 * Turns the trail's samples, oldest first, into a flat ribbon. UpdateMesh gives each sample a pair
 * of vertices and joins neighbouring pairs with two triangles; FillVertices places and colours
 * them, with GetTangent for the direction and GetWidestTurn to narrow sharp bends. It reads
 * m_samples, m_time and m_removedLength, so these have to be up to date first.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

public sealed partial class TrailEmitter
{
    private const float SmallestLength = 0.00001f;
    private const float SharpestStraight = 0.001f;

    /// <summary>How much of its lost width the ribbon wins back from one sample to the next after a tight turn.</summary>
    private const float Recovery = 0.333f;

    /// <summary>How much of the way from the turn's radius back to its full width the ribbon may keep.</summary>
    private const float TurnTolerance = 0.25f;

    private void UpdateMesh()
    {
        m_mesh.Clear();
        if (m_samples.Count >= 2)
        {
            // SetCount doesn't promise what new slots hold, so FillVertices has to write both
            // vertices of each sample.
            CollectionsMarshal.SetCount(m_mesh.Vertices, 2 * m_samples.Count);
            FillVertices(CollectionsMarshal.AsSpan(m_mesh.Vertices));
            for (int i = 2; i < m_mesh.Vertices.Count; i += 2)
            {
                ReadOnlySpan<int> quad = [i + 1, i - 1, i, i, i - 1, i - 2];
                m_mesh.Indices.AddRange(quad);
            }
        }

        m_mesh.MarkChanged();
    }

    private void FillVertices(Span<Vertex> vertices)
    {
        bool isFromHead = UVMode == TrailEmitterUVMode.AnchorHead;
        // Starting at what has faded keeps the texture still: once 3 units are gone, the oldest
        // sample left still has a length of 3.
        float length = UVMode == TrailEmitterUVMode.Static ? m_removedLength : 0f;
        float fullWidth = Width * WidthScalingMode switch
        {
            TrailEmitterWidthScalingMode.Hierarchy => Transform.LossyScale.X,
            TrailEmitterWidthScalingMode.Local => Transform.LocalScale.X,
            _ => throw new ArgumentOutOfRangeException(null, $"Scaling mode {WidthScalingMode} is not supported."),
        };
        float share = 1f;
        int last = m_samples.Count - 1;
        for (int step = 0; step <= last; step++)
        {
            int i = isFromHead ? last - step : step;
            TrailSample sample = m_samples[i];
            if (step > 0)
                length += Vector3.Distance(sample.Position, m_samples[isFromHead ? i + 1 : i - 1].Position);
            float age = Math.Clamp((m_time - sample.Time) / Life, 0f, 1f);
            float along = 1f - ((float)i / last);

            // After a turn a share of 0.4 grows to about 0.6, then 0.73. It recovers in walking
            // order, which AnchorHead turns round.
            share += (1f - share) * Recovery;
            float width = share * fullWidth * WidthOverLength.Evaluate(along) * WidthOverTime.Evaluate(age);
            // The end samples have no turn. A width of 0 doesn't get in, as nothing narrower comes
            // back, so the division is by more than 0.
            if (i > 0 && i < last && GetWidestTurn(i, width) is float widest && widest < width)
            {
                share *= widest / width;
                width = widest;
            }

            Color color = Color * ColorOverLength.Evaluate(along) * ColorOverTime.Evaluate(age);
            Vector3 side = Vector3.Cross(GetTangent(i), Vector3.UnitZ) * (width / 2f);
            float u = Offset + (length * Tiling.X);
            Vector2 uv = new(isFromHead ? -u : u, Tiling.Y);
            Vector2 edge = new(0f, 1f);
            // Custom data takes precedence over the projection fix. The fix multiplies the
            // coordinates by the width and puts the width itself in edge.X, so that the shader can
            // divide it out again.
            if (CustomData1Enabled)
                edge = new Vector2(age, XOverLifetime.Evaluate(age));
            else if (ApplyProjectionFix)
                (uv, edge) = (uv * width, new Vector2(width));
            vertices[2 * i] = new Vertex(sample.Position - side, color, uv with { Y = 0f }, CustomData1Enabled ? edge : edge with { Y = -edge.Y });
            vertices[(2 * i) + 1] = new Vertex(sample.Position + side, color, uv, edge);
        }
    }

    /// <summary>The width at which the ribbon doesn't fold over itself in the turn at a sample.</summary>
    private float GetWidestTurn(int index, float width)
    {
        Vector3 tangent = GetTangent(index);
        float angle = (GetAngle(GetTangent(index - 1), tangent) + GetAngle(GetTangent(index + 1), tangent)) / 2f;
        float chord = 2f * MathF.Sin(angle / 2f);
        if (chord < SharpestStraight)
            return width;
        Vector3 position = m_samples[index].Position;
        float step = (Vector3.Distance(m_samples[index - 1].Position, position) + Vector3.Distance(position, m_samples[index + 1].Position)) / 2f;
        // Step over chord is about the radius of the turn. With a step of 1 and an angle of 60
        // degrees both chord and radius are 1, so a width of 3 becomes 1 + 0.25 * 2 = 1.5.
        return float.Lerp(step / chord, width, TurnTolerance);
    }

    /// <summary>Beyond its ends the ribbon counts as going on straight.</summary>
    private Vector3 GetTangent(int index)
    {
        int last = m_samples.Count - 1;
        Vector3 way = m_samples[Math.Min(index + 1, last)].Position - m_samples[Math.Max(index - 1, 0)].Position;
        float length = way.Length();
        return length > SmallestLength ? way / length : Vector3.Zero;
    }

    /// <summary>
    /// Rounding can push the dot product just past 1, where Acos gives NaN. A zero tangent counts
    /// as no turn.
    /// </summary>
    private static float GetAngle(Vector3 a, Vector3 b) =>
        a == Vector3.Zero || b == Vector3.Zero ? 0f : MathF.Acos(Math.Clamp(Vector3.Dot(a, b), -1f, 1f));
}
