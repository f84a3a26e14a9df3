/*
 * Turns pointer positions into a number within limits and keeps the handle in step with it. A
 * press that is allowed starts a drag, each update follows the pointer, and the release follows
 * once more before ending it. All of these go through Follow and the Value setter, which raises
 * ValueChanged only if the stored number differs afterwards.
 */
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

/// <summary>Chooses a number by the place of a handle between the left and right edge of its rect.</summary>
public sealed class Slider : Component, IPointerHandler
{
    private float m_value;
    private bool m_isDragged;

    public DesignerEvent<float> ValueChanged { get; } = new();

    public bool IsInteractable { get; set; } = true;

    public float MinValue { get; set; }

    public float MaxValue { get; set; } = 1f;

    /// <summary>Rounds every value to a whole number.</summary>
    public bool WholeNumbers { get; set; }

    /// <summary>Anchored at the value's share of the width. It must lie directly below.</summary>
    public RectTransform? Handle { get; set; }

    /// <summary>Kept between the limits.</summary>
    public float Value
    {
        get => m_value;
        set
        {
            float before = m_value;
            SetValueWithoutNotify(value);
            // Compares what was stored, not what was passed: with whole numbers, going from 1.2 to
            // 1.4 stays at 1 and raises nothing.
            if (m_value != before)
                ValueChanged.Invoke(m_value);
        }
    }

    public void SetValueWithoutNotify(float value)
    {
        // Math.Clamp throws if MinValue is above MaxValue.
        m_value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, MinValue, MaxValue);
        if (Handle is null)
            return;
        // Limits of 10 and 30 put 15 at 0.25. Equal limits would divide by zero, so the handle
        // stays at the left.
        float share = MaxValue > MinValue ? (m_value - MinValue) / (MaxValue - MinValue) : 0f;
        Handle.AnchorMin = Handle.AnchorMin with { X = share };
        Handle.AnchorMax = Handle.AnchorMax with { X = share };
    }

    void IPointerHandler.OnPointerDown(Vector2 pixel)
    {
        // Checked only at the press; a drag under way goes on until release or disabling.
        m_isDragged = IsInteractable && IsRunning && CanvasGroup.IsInteractableAt(Transform);
        Follow(pixel);
    }

    void IPointerHandler.OnPointerUp(Vector2 pixel)
    {
        Follow(pixel);
        m_isDragged = false;
    }

    /// <summary>
    /// Places the handle and applies the limits that were set up after the value, without an event.
    /// </summary>
    protected override void OnCreated() => SetValueWithoutNotify(m_value);

    protected override void OnUpdate() => Follow(EngineHost.Current.Input.PointerPosition);

    protected override void OnDisabled() => m_isDragged = false;

    private void Follow(Vector2 pixel)
    {
        if (!m_isDragged)
            return;
        RectTransform rect = SceneObject.RectTransform;
        float x = Transform.ToLocalPoint(Canvas.PixelToWorld(Transform, pixel)).X;
        // Clamping the share holds the value at a limit while the pointer is beyond the edge.
        Value = float.Lerp(MinValue, MaxValue, Math.Clamp((x - rect.Rect.Min.X) / rect.Size.X, 0f, 1f));
    }
}
