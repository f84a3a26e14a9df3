/*
 * Adds a knob to a node: presses and drags store a share that the next TakeShare hands out and
 * clears, and ShowKnob places the knob.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

internal sealed class GuiSlider : GuiNode, IDragHandler
{
    private const float KnobWidth = 24f;

    private UiImage? m_knob;
    private float? m_share;

    /// <summary>
    /// At least 1, so a rect no wider than the knob causes no division by zero.
    /// </summary>
    private float Travel => Math.Max(1f, SceneObject.RectTransform.Size.X - KnobWidth);

    /// <returns>Where the pointer has put the knob since the last call, from 0 to 1.</returns>
    public float? TakeShare()
    {
        float? share = m_share;
        m_share = null;
        return share;
    }

    public void ShowKnob(float share, Color color)
    {
        m_knob ??= AddRect("Knob", Transform).SceneObject.AddComponent<UiImage>(knob => knob.Color = color);
        RectTransform rect = m_knob.RectTransform;
        rect.AnchoredPosition = new Vector2(Math.Clamp(share, 0f, 1f) * Travel, 0f);
        rect.SizeDelta = new Vector2(KnobWidth, Gui.RowHeight);
    }

    /// <summary>
    /// Half a knob is taken off to centre it under the pointer: in a width of 224, x = 112 gives
    /// 100 / 200 = 0.5.
    /// </summary>
    public override void OnPointerDown(Vector2 pixel) =>
        m_share = Math.Clamp((Transform.ToLocalPoint(Canvas.PixelToWorld(Transform, pixel)).X - (KnobWidth / 2f)) / Travel, 0f, 1f);

    public void OnDragged(Vector2 pixel, Vector2 delta) => OnPointerDown(pixel);
}
