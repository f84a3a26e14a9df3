using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Particles;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Specials;

/// <summary>How a propeller looks, from its creation until it has come down, and the way that it flies.</summary>
public sealed partial class MatchPropellerBehaviour : Component, IItemInitializer, ISorting
{
    private const float MinSpeed = 0.02f;
    private const float StraightCurvature = 100f;

    /// <summary>Rounding may keep the propeller from the very end.</summary>
    private const float DoneProgress = 0.999f;

    /// <summary>How far the propeller may leave the view, as a part of its size.</summary>
    private const float ViewMargin = 0.01f;

    private static readonly int s_spawn = AnimatorHash.Of("Spawn");
    private static readonly int s_startTurn = AnimatorHash.Of("StartTurn");
    private static readonly int s_blendX = AnimatorHash.Of("BlendX");
    private static readonly int s_blendY = AnimatorHash.Of("BlendY");

    private MatchPropellerLook m_look = null!;
    private SortingGroup m_sortingGroup = null!;
    private Animator m_animator = null!;
    private Transform m_positionTransform = null!;
    private Transform m_scaleTransform = null!;
    private Transform m_leanTransform = null!;
    private ShadowController m_shadow = null!;
    private TrailEmitter m_trail = null!;
    private ParticleSystem m_takeOff = null!;
    private ParticleSystem m_flight = null!;
    private ParticleSystem m_explosion = null!;
    private Transform? m_activePositionTransform;
    private Transform? m_activeScaleTransform;

    /// <summary>What the player sees while the camera rests: a shake is not to change the way.</summary>
    private Rect m_view;
    private Hermite m_line;
    private bool m_hasTarget;
    private float m_distanceTravelled;
    private float m_speed;
    private Vector3 m_velocity;
    private FlightValues m_from;
    private FlightValues m_to;
    private Vector2 m_lean;
    private Vector2 m_leanVelocity;

    /// <summary>The slot that the propeller is heading for.</summary>
    public int CurrentTargetCell { get; set; }

    /// <summary>What the flight moves: the propeller unless something carries it. Forgotten when the propeller goes back to its pool.</summary>
    public Transform PositionTransform
    {
        get => m_activePositionTransform ?? m_positionTransform;
        set => m_activePositionTransform = value;
    }

    /// <summary>What the flight lifts towards the player.</summary>
    /// <inheritdoc cref="PositionTransform"/>
    public Transform ScaleTransform
    {
        get => m_activeScaleTransform ?? m_scaleTransform;
        set => m_activeScaleTransform = value;
    }

    [PublicAPI]
    public ShadowController ShadowController => m_shadow;

    /// <summary>How high the shadow says the propeller is, if not as usual. Forgotten when it goes back to its pool.</summary>
    public Curve? ShadowOverProgress { get; set; }

    /// <summary>The present way.</summary>
    [PublicAPI]
    public Hermite Hermite => m_line;

    /// <summary>The part of the way to the present target that lies behind, from 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Whether the propeller has arrived.</summary>
    public bool Done { get; private set; }

    /// <summary>Where the present way sets out and how fast.</summary>
    public Vector3 StartTangent => m_line.Tangents[0];

    public void InitializeForItem(GameSession session, ItemTemplate template, Item item)
    {
        if (!item.Flags.ContainsAny(BoardFlags.DisableSpawn))
        {
            m_look.SpawnEffect?.Play(session, item);
            m_look.SpawnFeedback?.Play();
        }

        m_animator.SetTrigger(s_spawn);
    }

    public void SetSorting(int layerId, int orderInLayer)
    {
        if (!m_hasTarget)
            (m_sortingGroup.SortingLayer, m_sortingGroup.SortingOrder) = (layerId, orderInLayer);
    }

    /// <summary>Takes off, or turns to another target in the air.</summary>
    /// <param name="overrideTangent">Where to take off to.</param>
    /// <param name="tangentMultiplier">How much further than usual the propeller swings out at first.</param>
    public void BeginTarget(
        Vector3 target, float scaleMultiplier, float speedMultiplier, Vector3? overrideTangent = null, float tangentMultiplier = 1f)
    {
        m_view = GetView(GameSession.Current!);
        MatchPropellerSettings settings = m_look.Settings;
        Vector3 position = PositionTransform.Position with { Z = 0f };
        target.Z = 0f;
        m_from = new FlightValues(ScaleTransform.LocalScale.X, m_shadow.Percentage, m_speed);
        m_to = new FlightValues(
            MatchPropellerSettings.Draw(settings.MaxScaleRange) * scaleMultiplier,
            Shadow: 1f,
            settings.MaxSpeedByTargetDistance.Evaluate(Vector3.Distance(position, target), RandomCache.Next())
                * MatchPropellerSettings.Draw(settings.MaxSpeedMultiplier) * speedMultiplier);
        m_distanceTravelled = Progress = 0f;
        Done = false;
        settings.PrepareHermite(m_line, position, target, m_view, retarget: m_hasTarget, m_velocity, overrideTangent, tangentMultiplier);
        if (!m_hasTarget)
            BeginFlight();
        m_hasTarget = true;
    }

    [PublicAPI]
    public void RandomTarget(Vector2 min, Vector2 max) =>
        BeginTarget(new Vector3(RandomCache.Next(min.X, max.X), RandomCache.Next(min.Y, max.Y), 0f), scaleMultiplier: 1f, speedMultiplier: 1f);

    /// <summary>Shows the take-off.</summary>
    /// <param name="originPos">Where its burst is seen, if not at the propeller.</param>
    public void BeginFlight(Vector3? originPos = null)
    {
        StartTurn();
        (m_sortingGroup.SortingLayer, m_sortingGroup.SortingOrder) = BoardOrder.Propeller;
        m_takeOff.Transform.Position = originPos ?? Transform.Position;
        m_takeOff.Play();
        m_flight.Play();
        m_trail.Emitting = m_trail.Enabled = true;
        m_shadow.SceneObject.SetActive(true);
        m_shadow.SetTarget(m_scaleTransform);
        m_look.TakeOffFeedback?.Play();
    }

    public void StartTurn() => m_animator.SetTrigger(s_startTurn);

    /// <summary>The propeller no longer looks as if it flew.</summary>
    public void StopFlight()
    {
        m_flight.Stop();
        m_trail.Emitting = false;
        m_shadow.SceneObject.SetActive(false);
    }

    /// <summary>The propeller stays where it is.</summary>
    public void StopTarget()
    {
        m_hasTarget = false;
        StopFlight();
    }

    /// <summary>The propeller gives way to its explosion, which goes on by itself.</summary>
    public void Explode()
    {
        StopTarget();
        m_scaleTransform.LocalScale = Vector3.Zero;
        m_explosion.Transform.Position = PositionTransform.Position;
        m_explosion.Play();
        m_look.HitFeedback?.Play();
    }

    protected override void OnEnabled()
    {
        m_activePositionTransform = m_activeScaleTransform = null;
        m_positionTransform.LocalPosition = m_explosion.Transform.LocalPosition = Vector3.Zero;
        m_positionTransform.LocalRotation = m_leanTransform.LocalRotation = Quaternion.Identity;
        m_positionTransform.LocalScale = m_scaleTransform.LocalScale = m_leanTransform.LocalScale = Vector3.One;
        m_shadow.SceneObject.SetActive(false);
        m_trail.Enabled = false;
        m_hasTarget = Done = false;
        m_speed = Progress = 0f;
        m_lean = m_leanVelocity = Vector2.Zero;
        ShadowOverProgress = null;
        m_velocity = Vector3.Zero;
        m_line = new Hermite(2);
    }

    protected override void OnDisabled() => m_line.Dispose();

    protected override void OnUpdate()
    {
        if (!m_hasTarget || Done)
            return;
        Advance(TimeUtility.ClampedDeltaTime);
        float height = m_look.Settings.ScaleOverCurve.Evaluate(Progress);
        ScaleTransform.LocalScale = new Vector3(float.Lerp(m_from.Scale, m_to.Scale, height));
        m_shadow.Percentage = ShadowOverProgress?.Evaluate(Progress) ?? float.Lerp(m_from.Shadow, m_to.Shadow, height);
        m_animator.SetFloat(s_blendX, m_lean.X);
        m_animator.SetFloat(s_blendY, m_lean.Y);

        // Leaning up or down, the rotor is seen a little from its side.
        m_leanTransform.LocalRotation = Rotations.FromDegrees(-m_lean.X * m_look.Settings.LeanAngle);
        m_leanTransform.LocalScale = new Vector3(1f, MathF.Cos(float.DegreesToRadians(2f * m_lean.Y * m_look.Settings.LeanAngle)), 1f);
    }

    private void Advance(float seconds)
    {
        MatchPropellerSettings settings = m_look.Settings;
        float share = settings.SpeedOverCurve.Evaluate(Progress);
        float curvature = m_line.GetCurvature(m_distanceTravelled);
        curvature = float.IsFinite(curvature) ? Math.Clamp(curvature, 0.01f, StraightCurvature) : StraightCurvature;
        float slowDown = Math.Clamp(settings.SpeedMultiplierByCurvature.Evaluate(curvature), 0.01f, 1f);
        m_speed = Math.Max(slowDown * float.Lerp(m_from.Speed, m_to.Speed, share), MinSpeed);
        m_distanceTravelled += m_speed * seconds;

        Vector3 position = m_line.EvaluateWithArcLength(m_distanceTravelled);
        Vector3 way = position - PositionTransform.Position;
        Vector3 direction = way.Length() > 0.00001f ? Vector3.Normalize(way) : Vector3.Zero;
        m_velocity = direction * m_speed;
        PositionTransform.Position = ClampToView(position);
        Progress = m_line.TotalLength > 0f ? Math.Clamp(m_distanceTravelled / m_line.TotalLength, 0f, 1f) : 1f;
        Done = Progress >= DoneProgress;
        Vector3 lean = direction * MathF.Pow(share, 0.25f);
        m_lean.X = MathExtensions.SmoothDamp(m_lean.X, lean.X, ref m_leanVelocity.X, settings.AnimatorBlendSmoothTime, seconds);
        m_lean.Y = MathExtensions.SmoothDamp(m_lean.Y, lean.Y, ref m_leanVelocity.Y, settings.AnimatorBlendSmoothTime, seconds);
    }

    private static Rect GetView(GameSession session)
    {
        Vector2 size = session.SceneDependencyContainer.Resolve<Camera>().WorldSize;
        return new Rect(session.BoardViewManager.GetBoardCenterPosition().AsVector2() - (size / 2f), size);
    }

    private Vector3 ClampToView(Vector3 position) =>
        new(Vector2.Clamp(position.AsVector2(), m_view.Min - (m_view.Size * ViewMargin), m_view.Max + (m_view.Size * ViewMargin)), position.Z);

    /// <summary>What changes between the start and the height of a flight.</summary>
    private readonly record struct FlightValues(float Scale, float Shadow, float Speed);
}
