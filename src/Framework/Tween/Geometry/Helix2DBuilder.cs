using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Tween;

/// <summary>Bands that wind about an upright axis, as one sees them from the side.</summary>
[Designer]
public sealed class Helix2DBuilder : ProceduralGeometryBuilder
{
    public float Height { get; set; } = 1f;

    public float Radius { get; set; } = 0.5f;

    /// <summary>Factor on the radius; 0 is the bottom and 1 the top.</summary>
    public Curve RadiusOverHeight { get; set; } = new(new Keyframe(0f, 0f), new Keyframe(0.5f, 1f), new Keyframe(1f, 0f));

    /// <summary>Turns from bottom to top.</summary>
    public float OscillationFrequency { get; set; } = 3f;

    /// <summary>Where the first band begins, in turns.</summary>
    public float PhaseOffset { get; set; } = 0.25f;

    public int StripCount { get; set; } = 3;

    public float StripWidth { get; set; } = 0.05f;

    /// <summary>Factor on the width; 0 is the bottom and 1 the top.</summary>
    public Curve StripWidthOverHeight { get; set; } = new(
        new Keyframe(0f, 0f), new Keyframe(0.2f, 0.8f), new Keyframe(0.5f, 1f), new Keyframe(0.8f, 0.8f), new Keyframe(1f, 0f));

    /// <summary>Factor on the width; -1 is the left edge and 1 the right one.</summary>
    public Curve StripWidthOverX { get; set; } = new(new Keyframe(-1f, 1f), new Keyframe(0f, 0.8f), new Keyframe(1f, 1f));

    [Designer(Min = 1)]
    public int Segments { get; set; } = 128;

    /// <summary>How much further back each band lies than the one before.</summary>
    public float ZPerStrip { get; set; } = 0.001f;

    protected override void Fill(Mesh mesh)
    {
        for (int strip = 0; strip < StripCount; strip++)
        {
            Vector3 previousCenter = default;
            for (int i = 0; i <= Segments; i++)
            {
                float share = i / (float)Segments;
                float wave = MathF.Sin(MathF.Tau * ((strip / (float)StripCount) + PhaseOffset + (OscillationFrequency * share)));
                Vector3 center = new(Radius * wave * RadiusOverHeight.Evaluate(share), share * Height, ZPerStrip * strip);
                Vector3 aside = i == 0 ? Vector3.UnitX : Vector3.Cross((center - previousCenter).NormalizeOrZero(), Vector3.UnitZ);
                previousCenter = center;
                aside *= 0.5f * StripWidth * StripWidthOverHeight.Evaluate(share) * StripWidthOverX.Evaluate(wave);
                int first = mesh.Vertices.Count;
                AddVertex(mesh, center + aside, share, 0f);
                AddVertex(mesh, center - aside, share, 1f);
                if (i < Segments)
                    mesh.Indices.AddRange([first, first + 1, first + 3, first, first + 3, first + 2]);
            }
        }
    }
}
