using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Keeps its rect below a notch and above a home bar, as they are when the object starts.</summary>
public sealed class SpriteUISafeArea : Component
{
    /// <summary>In units of the canvas.</summary>
    public float MaxTopOffset { get; set; } = 1000f;

    /// <inheritdoc cref="MaxTopOffset"/>
    public float MaxBottomOffset { get; set; } = 1000f;

    public void ApplyVerticalSafeArea()
    {
        if (SceneObject.GetComponentInParent<SpriteCanvasScaler>() is { } scaler)
            SafeArea.Apply(SceneObject.RectTransform, scaler.ReferenceResolution.Y / EngineHost.Current.View.Size.Y, MaxTopOffset, MaxBottomOffset);
        else
            EngineLog.Exception(new InvalidOperationException("SpriteUISafeArea must be a child of a SpriteCanvasScaler"), this);
    }

    protected override void OnCreated()
    {
        RectTransform rect = SceneObject.RectTransform;
        rect.Pivot = new Vector2(0.5f);
        rect.Fill();
        rect.LocalScale = Vector3.One;
    }

    protected override void OnStart() => ApplyVerticalSafeArea();
}
