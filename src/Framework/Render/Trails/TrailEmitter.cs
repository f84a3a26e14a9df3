using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Render;

/// <summary>
/// Draws a ribbon where the object has been. It needs a material; without a picture of its own that should be one of the
/// trail shader.
/// </summary>
[ExecutionOrder(10000)] // After whatever moves the object in its late update.
public sealed partial class TrailEmitter : Renderer
{
    private const float SmallestMoveSquared = 0.00001f;

    private readonly List<TrailSample> m_samples = new(512);
    private readonly Mesh m_mesh = new("trail");
    private Vector3 m_lastPosition;
    private Vector3 m_lastEmitPosition;
    private float m_time;

    /// <summary>World length of what has faded since the trail began.</summary>
    private float m_removedLength;

    /// <summary>Seconds until a piece of the trail is gone.</summary>
    public float Life { get; set; } = 1f;

    /// <summary>How far the object moves before the trail gets its next piece.</summary>
    public float MinVertexDistance { get; set; } = 0.01f;

    public TrailEmitterWidthScalingMode WidthScalingMode { get; set; }

    public float Width { get; set; } = 0.1f;

    /// <summary>Multiplies the width from the head (0) to the end (1).</summary>
    public Curve WidthOverLength { get; set; } = Curve.Constant(1f);

    /// <summary>Multiplies the width of a piece over its life.</summary>
    public Curve WidthOverTime { get; set; } = Curve.Constant(1f);

    public Color Color { get; set; } = Color.White;

    /// <summary>Multiplies the colour from the head (0) to the end (1).</summary>
    public Gradient ColorOverLength { get; set; } = Gradient.White;

    /// <summary>Multiplies the colour of a piece over its life.</summary>
    public Gradient ColorOverTime { get; set; } = Gradient.White;

    public TrailEmitterUVMode UVMode { get; set; } = TrailEmitterUVMode.Static;

    /// <summary>Keeps the texture from shearing where the width changes; only the trail shader understands it.</summary>
    public bool ApplyProjectionFix { get; set; } = true;

    /// <summary>Repeats of the texture for each unit of length, and across.</summary>
    public Vector2 Tiling { get; set; } = Vector2.One;

    /// <summary>Of the texture along the trail.</summary>
    public float Offset { get; set; }

    public float TimeScale { get; set; } = 1f;

    /// <summary>Without it the trail fades and gets nothing new.</summary>
    public bool Emitting { get; set; } = true;

    /// <summary>Keeps the trail as it is while the object stands still.</summary>
    public bool UpdateTimeOnlyWhenMoved { get; set; }

    /// <summary>
    /// For shaders of one's own: the free coordinates of a vertex carry its age from 0 to 1 and <see cref="XOverLifetime"/>, in
    /// place of what the trail shader reads there.
    /// </summary>
    public bool CustomData1Enabled { get; set; }

    public Curve XOverLifetime { get; set; } = Curve.Constant(1f);

    /// <summary>Draws the ribbon once with each of its materials, not with the first alone.</summary>
    public bool UseMultipleMaterials { get; set; }

    public bool HasValidMaterial => Materials.Count > 0;

    /// <summary>The ribbon lies in the world.</summary>
    public override Bounds LocalBounds => m_mesh.Bounds;

    public override Bounds Bounds => m_mesh.Bounds;

    protected override void Paint(Painter painter, int materialIndex)
    {
        if (UseMultipleMaterials || materialIndex == 0)
            painter.Paint(new PaintState(Materials[materialIndex], Matrix4x4.Identity, Color.White, Properties: PropertyBlock), m_mesh);
    }

    protected override void OnEnabled()
    {
        m_lastPosition = m_lastEmitPosition = Transform.Position;
        m_samples.Clear();
        m_time = m_removedLength = 0f;
        UpdateMesh();
    }

    protected override void OnLateUpdate()
    {
        Vector3 position = Transform.Position;
        if (!UpdateTimeOnlyWhenMoved || Vector3.DistanceSquared(position, m_lastPosition) > SmallestMoveSquared)
            m_time += TimeScale * TimeUtility.ClampedDeltaTime;
        m_lastPosition = position;

        bool hadRibbon = m_samples.Count > 0;
        RemoveOldSamples(m_time - Life);
        AddSample(position);
        if (m_samples.Count == 0)
            m_time = m_removedLength = 0f;
        if (hadRibbon)
            UpdateMesh();
    }

    private void RemoveOldSamples(float limit)
    {
        if (m_samples.Count > 0 && m_samples[^1].Time < limit)
        {
            m_samples.Clear();
            return;
        }

        int count = 0;
        while (count < m_samples.Count - 1 && m_samples[count].Time <= limit)
        {
            m_removedLength += Vector3.Distance(m_samples[count].Position, m_samples[count + 1].Position);
            count++;
        }

        m_samples.RemoveRange(0, count);
    }

    private void AddSample(Vector3 position)
    {
        if (!Emitting || (m_samples.Count > 0 && Vector3.Distance(position, m_lastEmitPosition) < MinVertexDistance))
            return;
        m_lastEmitPosition = position;
        m_samples.Add(new TrailSample(position, m_time));
    }
}
