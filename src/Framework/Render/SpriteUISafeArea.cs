using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Keeps its rect below a notch and above a home bar, as they are when the object starts.</summary>
public sealed class SpriteUISafeArea : Component
{
    /// <summary>A home bar is half clear, so half of it is room enough.</summary>
    private const float ShareOfBottom = 0.5f;

    /// <summary>In units of the canvas.</summary>
    public float MaxTopOffset { get; set; } = 1000f;

    /// <inheritdoc cref="MaxTopOffset"/>
    public float MaxBottomOffset { get; set; } = 1000f;

    protected override void OnCreated()
    {
        RectTransform rect = SceneObject.RectTransform;
        rect.Pivot = new Vector2(0.5f);
        rect.Fill();
        rect.LocalScale = Vector3.One;
    }

    protected override void OnStart()
    {
        if (SceneObject.GetComponentInParent<SpriteCanvasScaler>() is { } scaler)
            ApplyVerticalSafeArea(scaler.ReferenceResolution.Y);
        else
            EngineLog.Exception(new InvalidOperationException("SpriteUISafeArea must be a child of a SpriteCanvasScaler"), this);
    }

    private void ApplyVerticalSafeArea(float referenceHeight)
    {
        GameView view = EngineHost.Current.View;
        float unitsPerPixel = referenceHeight / view.Size.Y;
        float bottom = Math.Clamp(view.SafeArea.Min.Y * ShareOfBottom * unitsPerPixel, 0f, MaxBottomOffset);
        float top = Math.Clamp((view.Size.Y - view.SafeArea.Max.Y) * unitsPerPixel, 0f, MaxTopOffset);
        RectTransform rect = SceneObject.RectTransform;
        rect.OffsetMin = new Vector2(rect.OffsetMin.X, bottom);
        rect.OffsetMax = new Vector2(rect.OffsetMax.X, -top);
    }
}
