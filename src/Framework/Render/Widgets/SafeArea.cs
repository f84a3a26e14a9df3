using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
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

    internal static void Apply(RectTransform rect, float unitsPerPixel, float maxTopOffset, float maxBottomOffset)
    {
        GameView view = EngineHost.Current.View;
        float bottom = Math.Clamp(view.SafeArea.Min.Y * ShareOfBottom * unitsPerPixel, 0f, maxBottomOffset);
        float top = Math.Clamp((view.Size.Y - view.SafeArea.Max.Y) * unitsPerPixel, 0f, maxTopOffset);
        rect.OffsetMin = new Vector2(rect.OffsetMin.X, bottom);
        rect.OffsetMax = new Vector2(rect.OffsetMax.X, -top);
    }

    protected override void OnStart()
    {
        RectTransform rect = SceneObject.RectTransform;
        rect.Fill();
        rect.LocalScale = Vector3.One;
        Apply(rect, Canvas.ReferenceWidth / EngineHost.Current.View.Size.X, MaxTopOffset, MaxBottomOffset);
    }
}
