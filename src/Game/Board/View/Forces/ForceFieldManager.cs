/*
 * Moves, scales and brightens the pictures of items through three controllers, which hold the
 * fields and the springs. Item events add and remove springs, and each board update advances them.
 * A field goes to the controller it was made with, which must be initialised by then, or it only
 * logs a warning. A ripple is three fields, one in each controller, whose rings run outwards
 * together frame by frame.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>Lets items sway with what happens near them. Only their pictures move, never the items.</summary>
public sealed class ForceFieldManager :
    GameSystem<ForceFieldManager>,
    IEventHandler<ItemGraphicCreatedEvent>,
    IEventHandler<ItemDestroyedSilentEvent>,
    IEventHandler<BoardUpdateEvent>
{
    /// <summary>How far a ripple runs, in slots.</summary>
    private const float RippleReach = 10f;

    /// <summary>The width of a ripple at its start, as a share of its last one.</summary>
    private const float RippleStartWidth = 0.6f;
    /// <summary>
    /// Reached at a force of 0.175, since the flash is 1 + 2 * force.
    /// </summary>
    private const float RippleMaxBrightness = 1.35f;

    public static readonly Func<Vector3, Vector3, float> EuclideanDistance = Vector3.Distance;

    private readonly ForceFieldController[] m_controllers;

    [Designer]
    private float m_rippleStrengthMultiplier = 0.85f;

    public ForceFieldManager()
    {
        Position = new PositionForceFieldController(this);
        Scale = new ScaleForceFieldController(this);
        Color = new ColorForceFieldController(this);
        // The loops below go through this array; a controller missing here would be neither
        // initialised nor updated.
        m_controllers = [Position, Scale, Color];
    }

    public PositionForceFieldController Position { get; }

    public ScaleForceFieldController Scale { get; }

    public ColorForceFieldController Color { get; }

    /// <summary>How hard the items are pulled back to their places. With stiffer springs they wouldn't come to rest in slow frames.</summary>
    [Designer(Min = 0, Max = 1000)]
    public float SpringConstant { get; set; } = 50f;

    /// <summary>
    /// Slows the springs in proportion to their speed. For a spring constant of 50, critical
    /// damping is 2 * sqrt(50), about 14.1, so 15 is just enough to keep them from oscillating.
    /// </summary>
    [Designer(Min = 0)]
    public float DampingConstant { get; set; } = 15f;

    /// <summary>For fields that bring no curve.</summary>
    [Designer]
    public Curve InverseSquaredFalloff { get; set; } = new(new Keyframe(0f, 1f, OutSlope: -3f), new Keyframe(1f, 0f));

    /// <summary>From the inner edge of a ripple to its front.</summary>
    [Designer]
    public Curve RippleFalloff { get; set; } = Curve.Linear((0f, 1f), (1f, 0f));

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<ItemGraphicCreatedEvent>(this, Priority.Low);
        eventManager.AddListener<ItemDestroyedSilentEvent>(this, Priority.Low);
        eventManager.AddListener<BoardUpdateEvent>(this);
    }

    public override void Initialize(GameSession session)
    {
        base.Initialize(session);
        foreach (ForceFieldController controller in m_controllers)
            controller.Initialize(session);
    }

    /// <summary>The field acts until the result is disposed.</summary>
    public DisposableForceFieldAddition AddField(ForceField field)
    {
        field.Controller.AddField(field);
        // The copy of the field in the result may grow stale, as removal goes by id.
        return new DisposableForceFieldAddition(Session, field);
    }

    /// <summary>Adds a field that acts until the caller removes it.</summary>
    [PublicAPI]
    public ForceField CreateField(
        Vector3 origin,
        float minDistance,
        float maxDistance,
        Vector4 strength,
        ForceFieldController controller,
        Func<Vector3, Vector3, float>? distanceFunction = null,
        Curve? falloffCurve = null)
    {
        ForceField field = new(controller)
        {
            Origin = origin,
            MinDistance = minDistance,
            MaxDistance = maxDistance,
            Strength = strength,
            DistanceFunction = distanceFunction ?? EuclideanDistance,
            FalloffCurve = falloffCurve ?? InverseSquaredFalloff,
        };
        // The result is dropped, so the field stays until RemoveField or the end of the
        // controllers. Changes to the returned copy act only through UpdateField.
        AddField(field);
        return field;
    }

    /// <inheritdoc cref="ForceFieldController.UpdateField"/>
    [PublicAPI]
    public void UpdateField(ForceField field) => field.Controller.UpdateField(field);

    /// <inheritdoc cref="ForceFieldController.RemoveField"/>
    [PublicAPI]
    public void RemoveField(ForceField field) => field.Controller.RemoveField(field);

    /// <summary>A wave that runs outwards.</summary>
    /// <param name="origin">In slots.</param>
    /// <param name="length">Of the wave when it has run its way.</param>
    /// <param name="speed">In slots a second.</param>
    /// <param name="fadeOutDistance">Where only the given share of the strength is left.</param>
    public void Ripple(Vector3 origin, float length, float strength, float speed, float fadeOutDistance, float fadeOutThresholdPercent)
    {
        // Solves exp(-decay * fadeOutDistance) = share. A share of 0.1 at 5 slots gives 2.303 / 5,
        // about 0.46. The share runs from 0 to 1, not to 100; the clamp keeps the logarithm finite
        // and the decay above zero.
        float decay = -MathF.Log(Math.Clamp(fadeOutThresholdPercent, 0.01f, 0.99f)) / fadeOutDistance;
        // Ripples may overlap, but they share priority 0 and a controller heeds only its first
        // four fields, so older ripples go before newer ones.
        RippleAsync(origin, length, strength * m_rippleStrengthMultiplier, speed, decay).Forget();
    }

    public void OnEventReceived(ref ItemGraphicCreatedEvent evt)
    {
        BoardFlags flags = evt.Item.Flags;
        // An obstacle stays out even if it has one of the wanted flags too.
        if (flags.ContainsAny(BoardFlags.Obstacle) || !flags.ContainsAny(BoardFlags.LinkItem | BoardFlags.SpecialItem | BoardFlags.Booster))
            return;
        foreach (ForceFieldController controller in m_controllers)
            controller.RegisterItem(evt.Item);
    }

    public void OnEventReceived(ref ItemDestroyedSilentEvent evt)
    {
        // Items that were never registered are passed over, so the flags needn't be checked again.
        foreach (ForceFieldController controller in m_controllers)
            controller.UnregisterItem(evt.Item);
    }

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        foreach (ForceFieldController controller in m_controllers)
            controller.UpdateSprings(evt.DeltaTime);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // Drops fields and springs. A field removed after this is ignored instead of raising an
        // exception.
        foreach (ForceFieldController controller in m_controllers)
            controller.Dispose();
    }

    private async Promise RippleAsync(Vector3 origin, float length, float strength, float speed, float decay)
    {
        // The fields start with a strength of 0, which would shrink items to nothing in the scale
        // controller. The first pass of the loop sets the real values before it waits for a frame.
        ForceField push = new(Position) { Origin = origin, FalloffCurve = RippleFalloff };
        ForceField swelling = new(Scale) { Origin = origin, FalloffCurve = RippleFalloff };
        ForceField flash = new(Color) { Origin = origin, FalloffCurve = RippleFalloff };
        using DisposableForceFieldAddition pushAddition = AddField(push);
        using DisposableForceFieldAddition swellingAddition = AddField(swelling);
        using DisposableForceFieldAddition flashAddition = AddField(flash);
        // The radius is the ring's inner edge, so the front runs past the reach by the ring's
        // width. The speed must be above zero for the loop to end by itself.
        for (float radius = 0f; radius < RippleReach; radius += speed * TimeUtility.ClampedDeltaTime)
        {
            float way = radius / RippleReach;
            float width = float.Lerp(RippleStartWidth, 1f, way) * length;
            // With a strength of 0.85 and a decay of 0.46, radius 5 gives 0.1 * 0.75 * 0.85, about
            // 0.064.
            float force = MathF.Exp(-decay * radius) * float.Lerp(1f, 0.5f, way) * strength;
            MoveRing(ref push, radius, width, force);
            MoveRing(ref swelling, radius, width, 1f + force);
            // Scale and colour rest at 1, the push at 0. A negative force pulls and shrinks items
            // but doesn't darken them.
            MoveRing(ref flash, radius, width, Math.Clamp(1f + (2f * force), 1f, RippleMaxBrightness));
            if (!await Session.NextFrameAsync())
                return;
        }
    }

    /// <summary>
    /// The controller holds a copy of its own, so the changed field must be handed back; that also
    /// wakes the springs.
    /// </summary>
    private static void MoveRing(ref ForceField field, float radius, float width, float strength)
    {
        field.MinDistance = radius;
        field.MaxDistance = radius + width;
        field.Strength = new Vector4(strength);
        field.Controller.UpdateField(field);
    }
}
