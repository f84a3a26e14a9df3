using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>
/// Moves its content up and down behind its own rect, by drag or wheel. The content glides on after a drag and springs back
/// from beyond its ends. A <see cref="RectMask"/> beside it cuts what sticks out.
/// </summary>
public class ScrollView : Component, IDragHandler, IWheelHandler
{
    private const float UnitsPerNotch = 180f;
    private const float WheelRate = 18f;
    private const float SpringRate = 14f;
    private const float RestingSpeed = 4f;

    private bool m_isDragged;
    private float m_draggedPosition;
    private float m_wheelLeft;

    /// <summary>Raised with the new <see cref="Position"/>.</summary>
    public DesignerEvent<float> Scrolled { get; } = new();

    /// <summary>Lies directly below, with its anchors and its pivot at the top.</summary>
    public RectTransform Content { get; set; } = null!;

    public RectTransform Viewport => SceneObject.RectTransform;

    /// <summary>Without it only code scrolls.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>The share of its speed that gliding content keeps after a second.</summary>
    public float Glide { get; set; } = 0.135f;

    /// <summary>With which the content glides, in units of the <see cref="Position"/> a second.</summary>
    public float Velocity { get; set; }

    /// <summary>The <see cref="Velocity"/> with what the wheel adds to it.</summary>
    public float Speed => Velocity + (m_wheelLeft * WheelRate);

    /// <summary>How much of the content lies above the top edge.</summary>
    public float Position
    {
        get => Content.AnchoredPosition.Y;
        set
        {
            if (Position == value)
                return;
            Content.AnchoredPosition = Content.AnchoredPosition with { Y = value };
            Scrolled.Invoke(value);
        }
    }

    /// <summary>The position at which the end of the content shows.</summary>
    public float MaxPosition => Math.Max(0f, Content.Size.Y - Viewport.Size.Y);

    private bool CanReact => IsInteractable && IsRunning && CanvasGroup.IsInteractableAt(Transform);

    /// <summary>Stops there, or at the nearer end.</summary>
    public void JumpTo(float position)
    {
        StopMovement();
        Position = Limit(position);
    }

    /// <summary>The position that has something inside the content as near the middle as the ends allow.</summary>
    public float GetPositionOf(Transform item) => Limit(-Content.ToLocalPoint(item.Position).Y - (Viewport.Size.Y / 2f));

    public void StopMovement() => (Velocity, m_wheelLeft) = (0f, 0f);

    void IDragHandler.OnDragPossible() => StopMovement();

    void IDragHandler.OnDragBegun(Vector2 pixel)
    {
        m_isDragged = CanReact;
        m_draggedPosition = Position;
    }

    void IDragHandler.OnDragged(Vector2 pixel, Vector2 delta)
    {
        if (!m_isDragged)
            return;
        m_draggedPosition += ToLocalY(pixel) - ToLocalY(pixel - delta);

        // Beyond an end the content follows less and less.
        float end = Limit(m_draggedPosition);
        float beyond = (m_draggedPosition - end) / 2f;
        float position = end + (beyond / (1f + (Math.Abs(beyond) / Viewport.Size.Y)));
        float seconds = EngineHost.Current.Clock.UnscaledDeltaTime;
        if (seconds > 0f)
            Velocity = float.Lerp(Velocity, (position - Position) / seconds, Math.Min(1f, seconds * 20f));
        Position = position;
    }

    void IDragHandler.OnDragEnded(Vector2 pixel) => m_isDragged = false;

    void IWheelHandler.OnWheel(Vector2 notches)
    {
        if (CanReact && !m_isDragged)
        {
            Velocity = 0f;
            m_wheelLeft = Limit(Position + m_wheelLeft - (notches.Y * UnitsPerNotch)) - Position;
        }
    }

    protected override void OnLateUpdate()
    {
        if (m_isDragged)
            return;
        float seconds = EngineHost.Current.Clock.UnscaledDeltaTime;
        float position = Position + m_wheelLeft - Fade(m_wheelLeft, WheelRate, seconds) + (Velocity * seconds);
        float end = Limit(position);
        Velocity = position == end ? Velocity * MathF.Pow(Glide, seconds) : Fade(Velocity, 2f * SpringRate, seconds);
        if (Math.Abs(Velocity) < RestingSpeed)
            Velocity = 0f;
        Position = end + Fade(position - end, SpringRate, seconds);
        m_wheelLeft = Fade(m_wheelLeft, WheelRate, seconds);
    }

    protected override void OnDisabled()
    {
        m_isDragged = false;
        StopMovement();
    }

    private static float Fade(float value, float rate, float seconds) => Math.Abs(value) < 0.5f ? 0f : value * MathF.Exp(-rate * seconds);

    private float Limit(float position) => Math.Clamp(position, 0f, MaxPosition);

    private float ToLocalY(Vector2 pixel) => Transform.ToLocalPoint(Canvas.PixelToWorld(Transform, pixel)).Y;
}
