using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>
/// Bends what moves: longer along the way, thinner across it, and springing back at the end. It rests while nothing moves.
/// </summary>
public sealed class SquashAndStretch : Component
{
    private const float Tolerance = 0.00001f;
    private const float SlowestSquared = 0.000001f;
    private const float SmallestScale = 0.33f;
    private const float LargestScale = 3f;
    private const float DampingVariation = 1.05f;

    /// <summary>An object that was just put somewhere has not moved there.</summary>
    private const int FramesWithoutMotion = 2;

    private readonly float m_dampingVariation = float.Lerp(1f / DampingVariation, DampingVariation, Chance.Shared.NextSingle());
    private SpriteMeshRenderer? m_renderer;
    private Vector3 m_position;
    private Vector3 m_velocity;
    private Vector3 m_energy;
    private int m_ignoredFrames;
    private bool m_isSleeping;

    // The spring. Scales stand in it as logarithms, so that 0 everywhere is the shape at rest.
    private Matrix4x4 m_target;
    private Matrix4x4 m_current;
    private Matrix4x4 m_change;

    public float VelocityEnergyMultiplier { get; set; } = 0.5f;

    /// <summary>How quickly the shape takes notice of a change of speed, per second.</summary>
    public float VelocitySharpness { get; set; } = 10f;

    public float MaxEnergy { get; set; } = 0.5f;

    /// <summary>Pulls towards the shape at rest.</summary>
    public float Stiffness { get; set; } = 100f;

    public float Damping { get; set; } = 3f;

    /// <summary>Pulls towards the shape that the motion asks for.</summary>
    public float MatrixForce { get; set; } = 100f;

    public float InverseScaleExponent { get; set; } = 0.6f;

    public float SkewMultiplier { get; set; } = 0.4f;

    public Vector2 PositionOffsetMultiplier { get; set; } = new(0.1f, 0.2f);

    public SquashAndStretchReceiver Receiver { get; set; }

    /// <summary>Is scaled and moved in place of a sprite.</summary>
    public Transform? MainTransform { get; set; }

    /// <summary>Turned against the outer one, whose uneven scale then skews. Both lie between the main one and the picture.</summary>
    public Transform? SkewTransformInner { get; set; }

    /// <inheritdoc cref="SkewTransformInner"/>
    public Transform? SkewTransformOuter { get; set; }

    /// <summary>Shows the shape for the angle and magnitude below, whatever moves.</summary>
    public bool DebugEnergy { get; set; }

    /// <summary>Degrees from the x axis.</summary>
    public float DebugAngle { get; set; }

    public float DebugMagnitude { get; set; }

    public bool UsesSpriteMeshRenderer => Receiver == SquashAndStretchReceiver.SpriteMeshRenderer;

    public bool UsesTransform => Receiver == SquashAndStretchReceiver.Transform;

    /// <summary>Without it the shape springs back although the object moves on. Enabling the component sets it.</summary>
    public bool UseVelocity { get; set; } = true;

    /// <summary>Gives the shape a kick, as if the object moved faster for a moment.</summary>
    public void AddEnergy(Vector3 vector) => m_velocity += vector;

    protected override void OnCreated() => m_renderer = SceneObject.GetComponent<SpriteMeshRenderer>();

    protected override void OnEnabled()
    {
        if (UsesTransform)
            Apply(Matrix4x4.Identity);
        m_position = Transform.Position;
        m_velocity = m_energy = default;
        m_target = m_current = m_change = default;
        UseVelocity = true;
        m_isSleeping = false;
        m_ignoredFrames = FramesWithoutMotion;
    }

    protected override void OnLateUpdate()
    {
        Vector3 position = Transform.Position;
        Vector3 step = UseVelocity ? position - m_position : Vector3.Zero;
        m_position = position;
        if (m_ignoredFrames > 0)
        {
            m_ignoredFrames--;
            return;
        }

        float seconds = TimeUtility.ClampedDeltaTime;
        m_velocity += ((step / seconds) - m_velocity) * Math.Clamp(VelocitySharpness * seconds, 0f, 1f);
        if (m_isSleeping && m_velocity.LengthSquared() < SlowestSquared && !DebugEnergy)
            return;
        m_isSleeping = false;
        UpdateTarget();
        if (IsAtRest())
        {
            m_isSleeping = true;
            return;
        }

        m_change += (((m_target - m_current) * MatrixForce) - (m_current * Stiffness) - (m_change * (Damping * m_dampingVariation))) * seconds;
        m_current += m_change * seconds;
        Apply(ToShape(DebugEnergy ? m_target : m_current));
    }

    private void UpdateTarget()
    {
        Vector3 energy = DebugEnergy
            ? Vector3.Transform(Vector3.UnitX * DebugMagnitude, Rotations.FromDegrees(DebugAngle))
            : Limit(m_velocity * VelocityEnergyMultiplier);
        Transform space = UsesTransform ? MainTransform ?? Transform : Transform;
        energy = space.ToLocalDirection(energy);
        if (energy.Approximately(m_energy, Tolerance))
            return;
        m_energy = energy;
        Matrix4x4 shape = TransformUtility.ConstructSkewedStretchAndSquashMatrix(energy, InverseScaleExponent, PositionOffsetMultiplier);
        m_target = shape with { M11 = MathF.Log(shape.M11), M22 = MathF.Log(shape.M22), M33 = 0f, M44 = 0f };
    }

    private Vector3 Limit(Vector3 energy) => energy.Length() is float length && length > MaxEnergy ? energy * (MaxEnergy / length) : energy;

    private bool IsAtRest() =>
        m_target.Approximately(default, Tolerance) && m_change.Approximately(default, Tolerance) && m_current.Approximately(default, Tolerance);

    private Matrix4x4 ToShape(in Matrix4x4 state)
    {
        float skew = Math.Clamp(state.M12 * SkewMultiplier, -1f, 1f);
        return state with
        {
            M11 = Math.Clamp(MathF.Exp(state.M11), SmallestScale, LargestScale),
            M12 = skew,
            M21 = skew,
            M22 = Math.Clamp(MathF.Exp(state.M22), SmallestScale, LargestScale),
            M33 = 1f,
            M44 = 1f,
        };
    }

    private void Apply(in Matrix4x4 shape)
    {
        if (UsesSpriteMeshRenderer)
        {
            if (m_renderer.Exists())
                m_renderer.AdditionalTransform = shape;
            return;
        }

        if (!MainTransform.Exists())
            return;
        MainTransform.LocalScale = new Vector3(shape.M11, shape.M22, 1f);
        MainTransform.LocalPosition = new Vector3(shape.M41, shape.M42, 0f);
        if (SkewTransformInner.Exists() && SkewTransformOuter.Exists())
            Skew(SkewTransformInner, SkewTransformOuter, shape.M12);
    }

    private static void Skew(Transform inner, Transform outer, float skew)
    {
        float angle = skew <= 0f ? 45f : -45f;
        float stretch = MathF.Abs(skew) + 1f;
        inner.LocalRotation = Rotations.FromDegrees(angle);
        outer.LocalRotation = Rotations.FromDegrees(-angle);
        outer.LocalScale = new Vector3(stretch, 1f / stretch, 1f);
    }
}
