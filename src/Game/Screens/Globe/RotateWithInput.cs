using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Screens;

/// <summary>Turns a globe smoothly to where it is dragged or told.</summary>
public sealed class RotateWithInput : Component, IPointerHandler, IDragHandler
{
    private Vector3 m_currentVelocity;
    private bool m_isMousePressed;

    /// <summary>Raised with the pixel of a click that was no drag.</summary>
    public DesignerEvent<Vector2> Tapped { get; } = new();

    public Transform ObjectToRotate { get; set; } = null!;

    /// <summary>The frame in which points on the globe are measured.</summary>
    public Transform LocalObjectToRotate { get; set; } = null!;

    /// <summary>Degrees for a drag as long as the view is wide.</summary>
    public float VerticalRotationSpeed { get; set; } = 10f;

    /// <inheritdoc cref="VerticalRotationSpeed"/>
    public float HorizontalRotationSpeed { get; set; } = 5f;

    /// <summary>While the pointer is down.</summary>
    public float RotationSmoothTime { get; set; } = 0.3f;

    public float FreeRotationSmoothTime { get; set; } = 0.45f;

    public float MinPitch { get; set; } = -5f;

    public float MaxPitch { get; set; } = 20f;

    /// <summary>The pitch that it turns to, in degrees.</summary>
    public float Vertical { get; private set; }

    /// <summary>The yaw that it turns to, in degrees.</summary>
    public float Horizontal { get; private set; }

    public void ClampAngles() => Vertical = Math.Clamp(Vertical, MinPitch, MaxPitch);

    /// <summary>Turns a point in the world towards the viewer.</summary>
    /// <returns>By how many degrees the two angles change together, before the pitch is limited.</returns>
    public float FaceCamera(Vector3 pw)
    {
        Vector3 local = LocalObjectToRotate.ToLocalPoint(pw);
        float pitch = -float.RadiansToDegrees(MathF.Atan2(local.Y, Math.Abs(local.Z)));
        float yaw = float.RadiansToDegrees(MathF.Atan2(local.X, -local.Z));
        float change = Math.Abs(Vertical - pitch) + Math.Abs(Horizontal - yaw);
        (Vertical, Horizontal) = (pitch, yaw);
        ClampAngles();
        return change;
    }

    void IPointerHandler.OnPointerDown(Vector2 pixel)
    {
        m_isMousePressed = true;
        m_currentVelocity = Vector3.Zero;
    }

    void IPointerHandler.OnPointerUp(Vector2 pixel) => m_isMousePressed = false;

    void IPointerHandler.OnPointerClick(Vector2 pixel)
    {
        if (!EngineHost.Current.Ui.IsDragging)
            Tapped.Invoke(pixel);
    }

    void IDragHandler.OnDragged(Vector2 pixel, Vector2 delta)
    {
        delta /= EngineHost.Current.View.Size.X;
        Horizontal -= delta.X * HorizontalRotationSpeed;
        Vertical += delta.Y * VerticalRotationSpeed;
        ClampAngles();
    }

    protected override void OnUpdate()
    {
        Quaternion target = Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(Vertical))
            * Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(Horizontal));
        ObjectToRotate.Rotation = QuaternionExtensions.SmoothDampQuaternion(
            ObjectToRotate.Rotation, target, ref m_currentVelocity, m_isMousePressed ? RotationSmoothTime : FreeRotationSmoothTime);
    }
}
