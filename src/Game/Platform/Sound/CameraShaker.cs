using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

/// <summary>Shakes what the player sees: its object, which holds the camera and otherwise rests where it is.</summary>
public sealed class CameraShaker : Component
{
    private const int DirectionCount = 71;
    private const float DirectionsPerSecond = 31f;
    private const float BaseStrength = 0.3f * 0.7f;
    private const float BaseSeconds = 0.3f;

    // Neighbours differ enough for the way between them to be seen.
    private const float SmallestTurnDegrees = 45f;
    private const float LargestTurnDegrees = 315f;

    private static CameraShaker? s_instance;

    private readonly Vector2[] m_directions = new Vector2[DirectionCount];
    private bool m_isShaking;
    private double m_startTime;
    private float m_duration;
    private float m_strength;

    /// <summary>Strength over the course of a shake, both from 0 to 1.</summary>
    public Curve StrengthCurve { get; set; } = Curve.Linear((0f, 1f), (1f, 0f));

    private static double Now => EngineHost.Current.Clock.Time;

    private float Progress => (float)Math.Clamp((Now - m_startTime) / m_duration, 0d, 1d);

    private float PresentStrength => StrengthCurve.Evaluate(Progress) * m_strength;

    /// <summary>Does nothing where there is no shaker, or while a stronger shake runs.</summary>
    public static void Shake(float durationMultiplier, float strengthMultiplier)
    {
        if (s_instance.Exists())
            s_instance.ShakeInstance(durationMultiplier, strengthMultiplier);
    }

    protected override void OnCreated()
    {
        float degrees = RandomCache.Next(0f, 360f);
        for (int i = 0; i < m_directions.Length; i++)
        {
            (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            m_directions[i] = new Vector2(cos, sin);
            degrees += RandomCache.Next(SmallestTurnDegrees, LargestTurnDegrees);
        }
    }

    protected override void OnEnabled() => s_instance = this;

    protected override void OnUpdate()
    {
        if (!m_isShaking)
            return;
        if (Progress >= 0.999f)
        {
            EndShake();
            return;
        }

        double way = Now * DirectionsPerSecond;
        int from = (int)(way % m_directions.Length);
        Vector2 direction = Vector2.Lerp(m_directions[from], m_directions[(from + 1) % m_directions.Length], (float)(way % 1d));
        Transform.LocalPosition = new Vector3(direction * PresentStrength, 0f);
    }

    protected override void OnDisabled()
    {
        EndShake();
        if (s_instance == this)
            s_instance = null;
    }

    private void ShakeInstance(float durationMultiplier, float strengthMultiplier)
    {
        float strength = BaseStrength * strengthMultiplier;
        if (m_isShaking && PresentStrength > strength)
            return;
        m_isShaking = true;
        m_startTime = Now;
        m_duration = BaseSeconds * durationMultiplier;
        m_strength = strength;
    }

    private void EndShake()
    {
        m_isShaking = false;
        Transform.LocalPosition = Vector3.Zero;
    }
}
