using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Render;

/// <summary>Lets its rect fill the canvas but for a notch and a home bar, as they are when the object starts.</summary>
public sealed class SafeArea : Component
{
    /// <summary>A home bar is half clear, so half of it is room enough.</summary>
    private const float ShareOfBottom = 0.5f;

    /// <summary>In units of the canvas.</summary>
    public float MaxTopOffset { get; set; } = 1000f;

    /// <inheritdoc cref="MaxTopOffset"/>
    public float MaxBottomOffset { get; set; } = 1000f;

    public void ApplyVerticalSafeArea()
    {
        RectTransform rect = SceneObject.RectTransform;
        rect.Fill();
        rect.LocalScale = Vector3.One;
        Apply(rect, Canvas.ReferenceWidth / EngineHost.Current.View.Size.X, MaxTopOffset, MaxBottomOffset);
    }

    internal static void Apply(RectTransform rect, float unitsPerPixel, float maxTopOffset, float maxBottomOffset)
    {
        GameView view = EngineHost.Current.View;
        float bottom = view.SafeArea.Min.Y * ShareOfBottom * unitsPerPixel;
        float top = (view.Size.Y - view.SafeArea.Max.Y) * unitsPerPixel;
        if (!float.IsFinite(bottom) || !float.IsFinite(top))
        {
            EngineLog.Warning($"bottomUnits: {bottom}, topUnits: {top}, sWidth: {view.Size.X}, sHeight: {view.Size.Y}, safeArea: {view.SafeArea}");
            return;
        }

        rect.OffsetMin = new Vector2(rect.OffsetMin.X, Math.Clamp(bottom, 0f, maxBottomOffset));
        rect.OffsetMax = new Vector2(rect.OffsetMax.X, -Math.Clamp(top, 0f, maxTopOffset));
    }

    protected override void OnStart() => ApplyVerticalSafeArea();
}
