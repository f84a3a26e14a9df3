using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Platform;

/// <summary>Shakes what the player sees: its object, which holds the camera and otherwise rests where it is.</summary>
public sealed class CameraShaker : Component
{
    private const float StrengthShare = 0.7f;

    private Vector2[] m_directions = [];
    private bool m_isShaking;
    private double m_startTime;
    private float m_duration;
    private float m_strength;

    /// <summary>The one that is enabled, if any.</summary>
    public static CameraShaker? Instance { get; private set; }

    /// <summary>The directions that the view goes round.</summary>
    public int SampleCount { get; set; } = 71;

    public float BaseStrength { get; set; } = 0.3f;

    /// <summary>Directions a second.</summary>
    public float BaseFrequency { get; set; } = 31f;

    /// <summary>In seconds.</summary>
    public float BaseShakeDuration { get; set; } = 0.3f;

    /// <summary>In degrees. Neighbours have to differ enough for the way between them to be seen.</summary>
    public Vector2 OffsetRotationAngleRange { get; set; } = new(45f, 315f);

    /// <summary>Strength over the course of a shake, both from 0 to 1.</summary>
    public Curve StrengthCurve { get; set; } = Curve.Linear((0f, 1f), (1f, 0f));

    private static double Now => EngineHost.Current.Clock.Time;

    private float Progress => (float)Math.Clamp((Now - m_startTime) / m_duration, 0d, 1d);

    private float PresentStrength => StrengthCurve.Evaluate(Progress) * m_strength;

    /// <summary>Does nothing where there is no shaker, or while a stronger shake runs.</summary>
    public static void Shake(float durationMultiplier, float strengthMultiplier)
    {
        if (Instance.Exists())
            Instance.ShakeInstance(durationMultiplier, strengthMultiplier);
    }

    /// <inheritdoc cref="Shake"/>
    public void ShakeInstance(float durationMultiplier, float strengthMultiplier)
    {
        float strength = BaseStrength * StrengthShare * Math.Abs(strengthMultiplier);
        if (durationMultiplier == 0f || (m_isShaking && PresentStrength > strength))
            return;
        m_isShaking = true;
        m_startTime = Now;
        m_duration = BaseShakeDuration * Math.Abs(durationMultiplier);
        m_strength = strength;
    }

    public void PopulateSamples()
    {
        m_directions = new Vector2[SampleCount];
        float degrees = Chance.Shared.NextSingle() * 360f;
        for (int i = 0; i < m_directions.Length; i++)
        {
            (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            m_directions[i] = new Vector2(cos, sin);
            degrees += float.Lerp(OffsetRotationAngleRange.X, OffsetRotationAngleRange.Y, Chance.Shared.NextSingle());
        }
    }

    protected override void OnCreated() => PopulateSamples();

    protected override void OnEnabled() => Instance = this;

    protected override void OnUpdate()
    {
        if (!m_isShaking)
            return;
        if (Progress >= 0.999f)
        {
            EndShake();
            return;
        }

        double way = Now * BaseFrequency;
        int from = (int)(way % m_directions.Length);
        Vector2 direction = Vector2.Lerp(m_directions[from], m_directions[(from + 1) % m_directions.Length], (float)(way % 1d));
        Transform.LocalPosition = new Vector3(direction * PresentStrength, 0f);
    }

    protected override void OnDisabled()
    {
        EndShake();
        if (Instance == this)
            Instance = null;
    }

    private void EndShake()
    {
        m_isShaking = false;
        Transform.LocalPosition = Vector3.Zero;
    }
}
