using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Specials;

/// <summary>Lets two things circle each other, wherever it is moved and however it is scaled.</summary>
[ExecutionOrder(100)] // After whatever carries it.
public sealed class OrbitBehaviour : Component
{
    /// <summary>The instances refer to their orbit.</summary>
    [BoardPool(capacity: 10)]
    public static readonly PoolTemplate Template = new(
        "orbit", PrefabPool.NeverReturn, static root => root.CustomReference = root.SceneObject.AddComponent<OrbitBehaviour>());

    private const float JoinDuration = 0.3f;

    /// <summary>The seconds in which the two reach their speed.</summary>
    private const float WarmUpDuration = 0.5f;

    /// <summary>How much larger the one in front is.</summary>
    private const float Depth = 0.14f;

    private static readonly Curve s_ease = Curve.EaseInOut(0f, 0f, 1f, 1f);

    private Side m_side1;
    private Side m_side2;
    private ISorting? m_sorting2;
    private int m_order;
    private Vector3 m_reach;
    private float m_roundsPerSecond;
    private float m_time;
    private float m_angle;

    /// <summary>Begins where the two are and draws them together.</summary>
    /// <param name="sorting2">Puts the second one before the first and behind it.</param>
    /// <param name="order">Of the first one within the layer of effects.</param>
    /// <param name="reach">How far and where to they part.</param>
    public void Begin(Transform transform1, Transform transform2, ISorting sorting2, int order, Vector3 reach, float roundsPerSecond)
    {
        (m_side1, m_side2) = (new Side(transform1), new Side(transform2));
        (m_sorting2, m_order, m_reach, m_roundsPerSecond) = (sorting2, order, reach, roundsPerSecond);
        m_time = 0f;
        m_angle = 0f;
    }

    /// <summary>Gives both their size back, where they are, and the orbit to its pool.</summary>
    public void Stop()
    {
        m_side1.Reset();
        m_side2.Reset();
        m_sorting2 = null;
        PrefabPool.ReturnInstance(SceneObject.GetComponent<PoolObject>(), showErrors: true);
    }

    protected override void OnEnabled() => Transform.LocalScale = Vector3.One;

    protected override void OnDisabled() => m_sorting2 = null;

    protected override void OnLateUpdate()
    {
        if (m_sorting2 is null)
            return;
        float seconds = TimeUtility.ClampedDeltaTime;
        m_time += seconds;
        m_angle += MathF.Tau * m_roundsPerSecond * s_ease.Evaluate(Math.Min(m_time / WarmUpDuration, 1f)) * seconds;
        float join = s_ease.Evaluate(Math.Min(m_time / JoinDuration, 1f));
        Vector3 offset = m_reach * MathF.Cos(m_angle) * Transform.LocalScale.X;
        float depth = MathF.Sin(m_angle);
        m_side1.Place(Transform, offset, 1f + (Depth * depth), join);
        m_side2.Place(Transform, -offset, 1f - (Depth * depth), join);
        m_sorting2.SetSorting(SortingUtility.BoardEffect, depth > 0f ? m_order - 1 : m_order + 1);
    }

    private readonly struct Side(Transform transform)
    {
        private readonly Vector3 m_position = transform.Position;
        private readonly Vector3 m_scale = transform.LocalScale;

        public void Place(Transform centre, Vector3 offset, float size, float join)
        {
            transform.Position = Vector3.Lerp(m_position, centre.Position + offset, join);
            transform.LocalScale = m_scale * centre.LocalScale.X * float.Lerp(1f, size, join);
        }

        public void Reset() => transform.LocalScale = m_scale;
    }
}
