using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Specials;

/// <summary>Lets two things circle each other, wherever it is moved and however it is scaled.</summary>
public sealed class OrbitBehaviour : Component
{
    /// <summary>The instances refer to their orbit.</summary>
    [BoardPool(capacity: 10)]
    public static readonly PoolTemplate Template = new(
        "orbit", PrefabPool.NeverReturn, static root => root.CustomReference = root.SceneObject.AddComponent<OrbitBehaviour>());

    /// <summary>How much larger the one in front is.</summary>
    private const float Depth = 0.15f;

    /// <summary>A little more than half, so that rounding leaves no loop unfinished.</summary>
    private const float HalfLoop = 0.5001f;

    [Designer(Min = 0.01)]
    private float m_joinDuration = 0.5f;

    [Designer]
    private Curve m_joinCurve = Curve.EaseInOut(0f, 0f, 0.6f, 1f);

    /// <summary>The seconds in which the two reach their speed.</summary>
    [Designer(Min = 0.01)]
    private float m_animatorWarmUpDuration = 0.5f;

    [Designer]
    private Curve m_animatorWarmUpCurve = Curve.EaseInOut(0f, 0f, 1f, 1f);

    [Designer(Min = 0)]
    private float m_animatorSpeedMultiplier = 0.75f;

    [Designer]
    private SortingData m_topSorting = BoardOrder.OrbitFront;

    [Designer]
    private SortingData m_bottomSorting = BoardOrder.OrbitBack;

    /// <summary>How far the two tilt when they are furthest apart side by side, in degrees.</summary>
    [Designer]
    private float m_rotationPerSeparation = 15f;

    /// <summary>From the middle, in cells.</summary>
    [Designer(Min = 0)]
    private float m_defaultSeparation = 1f;

    [Designer]
    private float m_scaleExponent = 0.9f;

    private Side m_side1 = null!;
    private Side m_side2 = null!;
    private float m_requiredLoops;
    private bool m_isActive;

    /// <summary>Plays below the two for those who ask for it.</summary>
    public ParticleSystem? Underlay { get; set; }

    /// <summary>0 keeps the full distance, 1 leaves none.</summary>
    public float SeparationReductionPercentage { get; set; }

    /// <summary>Swings between 1 and -1, where the two have changed places.</summary>
    public float Separation { get; private set; }

    /// <summary>Adopts the two where they are and draws them together. Ends when the orbit is back in its pool.</summary>
    /// <param name="speed">In loops a second, before the multiplier.</param>
    /// <param name="dir">Along which they part; from the first to the second unless it is given.</param>
    public async Promise OrbitAsync(Transform t1, Transform t2, float loops, float speed, Vector3? dir = null, bool showUnderlayPs = false)
    {
        if (m_isActive)
        {
            Log.Exception(new InvalidOperationException("Orbit already active"));
            return;
        }

        GameSession? session = GameSession.Current;
        Vector3 axis = dir ?? t2.Position - t1.Position;
        axis = axis.Length() > 0.00001f ? Vector3.Normalize(axis) : Vector3.Zero;
        m_isActive = true;
        m_requiredLoops = loops;
        m_side1.Adopt(t1);
        m_side2.Adopt(t2);
        OnSortingLoop1();
        if (showUnderlayPs)
            Underlay?.Play();

        float time = 0f;
        float halves = 0f;
        while (m_isActive && m_requiredLoops > 0.01f)
        {
            float seconds = TimeUtility.ClampedDeltaTime;
            int halvesDone = (int)halves;
            time += seconds;
            halves += 2f * speed * m_animatorSpeedMultiplier * Ease(m_animatorWarmUpCurve, time / m_animatorWarmUpDuration) * seconds;
            for (; halvesDone < (int)halves; halvesDone++)
                OnOrbitCompleted();

            Place(axis, halves * MathF.PI, Ease(m_joinCurve, time / m_joinDuration));
            await Promise.YieldLate();
            if (GameSession.Current != session)
                return;
        }

        StopOrbit();
        PrefabPool.ReturnInstance(SceneObject.GetComponent<PoolObject>(), showErrors: true);
    }

    /// <summary>Gives both back to their parents, where they are.</summary>
    public void StopOrbit()
    {
        m_isActive = false;
        m_requiredLoops = -1f;
        m_side1.GiveBack();
        m_side2.GiveBack();
    }

    /// <summary>The first one passes in front.</summary>
    public void OnSortingLoop1() => Sort(m_side1, m_side2);

    /// <summary>The second one passes in front.</summary>
    public void OnSortingLoop2() => Sort(m_side2, m_side1);

    /// <summary>Half a loop has been made.</summary>
    public void OnOrbitCompleted()
    {
        if (m_requiredLoops > 0f)
            m_requiredLoops -= HalfLoop;
    }

    protected override void OnCreated() => (m_side1, m_side2) = (new Side(Transform), new Side(Transform));

    protected override void OnEnabled()
    {
        Transform.LocalScale = Vector3.One;
        SeparationReductionPercentage = Separation = 0f;
    }

    protected override void OnDisabled() => StopOrbit();

    private static float Ease(Curve curve, float time) => Math.Clamp(curve.Evaluate(Math.Min(time, 1f)), 0f, 1f);

    private void Sort(Side front, Side back)
    {
        m_topSorting.ApplyTo(front.Group);
        m_bottomSorting.ApplyTo(back.Group);
    }

    private void Place(Vector3 axis, float angle, float join)
    {
        Separation = MathF.Cos(angle) * join;
        float depth = MathF.Sin(angle) * Depth * join;
        Vector3 offset = axis * (Separation * m_defaultSeparation * (1f - SeparationReductionPercentage));
        float tilt = MathF.Abs(axis.X) > MathF.Abs(axis.Y) ? -MathF.Sign(axis.X) * Separation * m_rotationPerSeparation : 0f;
        m_side1.Place(offset, tilt, MathF.Pow(1f + depth, m_scaleExponent), join);
        m_side2.Place(-offset, -tilt, MathF.Pow(1f - depth, m_scaleExponent), join);
        if (depth >= 0f)
            OnSortingLoop1();
        else
            OnSortingLoop2();
    }

    private sealed class Side(Transform orbit)
    {
        private Transform? m_guest;
        private Transform? m_home;
        private Vector3 m_position;
        private Vector3 m_scale;

        public SortingGroup Group { get; } = new SceneObject("side", orbit).AddComponent<SortingGroup>();

        public void Adopt(Transform guest)
        {
            Place(Vector3.Zero, tilt: 0f, size: 1f, join: 0f);
            m_guest = guest;
            m_home = guest.Parent;
            guest.SetParent(Group.Transform);
            (m_position, m_scale) = (guest.LocalPosition, guest.LocalScale);
        }

        public void Place(Vector3 offset, float tilt, float size, float join)
        {
            Transform anchor = Group.Transform;
            anchor.LocalPosition = offset;
            anchor.LocalRotation = Rotations.FromDegrees(tilt);
            anchor.LocalScale = new Vector3(size);
            if (m_guest is null)
                return;

            m_guest.LocalPosition = m_position * (1f - join);
            m_guest.LocalScale = Vector3.Lerp(m_scale, Vector3.One, join);
        }

        public void GiveBack()
        {
            if (m_guest.Exists() && m_guest.Parent == Group.Transform)
                m_guest.SetParent(m_home.Exists() ? m_home : null);

            m_guest = m_home = null;
        }
    }
}
