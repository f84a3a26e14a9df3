using System.Numerics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Keeps a <see cref="SpriteCanvas"/> in front of the camera, filling its view, and measures it in units of a reference.</summary>
public sealed class SpriteCanvasScaler : Component
{
    private const float DistanceFromCamera = 1f;

    public Vector2 ReferenceResolution { get; set; } = new(1080f, 1920f);

    public ScreenMatchMode ScreenMatchMode { get; set; }

    /// <summary>0 keeps the width of the reference, 1 its height.</summary>
    public float MatchWidthOrHeight { get; set; }

    /// <summary>Brings the canvas in line with the camera; that happens by itself in every late update.</summary>
    public void UpdateAll()
    {
        if (SpriteUIUtility.CurrentCamera is not { } camera)
            return;
        RectTransform rect = SceneObject.RectTransform;
        float scale = GetScale(camera.WorldSize / ReferenceResolution);
        rect.Pivot = new Vector2(0.5f);
        rect.SetSize(camera.WorldSize / scale);
        rect.LocalScale = new Vector3(scale, scale, 1f);
        rect.Position = camera.Transform.ToWorldPoint(new Vector3(0f, 0f, DistanceFromCamera));
        if (rect.Rotation != camera.Transform.Rotation)
            rect.Rotation = camera.Transform.Rotation;
    }

    protected override void OnEnabled() => UpdateAll();

    protected override void OnLateUpdate() => UpdateAll();

    private float GetScale(Vector2 scale) => ScreenMatchMode switch
    {
        // Half-way between a half and a double is 1.
        ScreenMatchMode.MatchWidthOrHeight =>
            MathF.Exp(float.Lerp(MathF.Log(scale.X), MathF.Log(scale.Y), Math.Clamp(MatchWidthOrHeight, 0f, 1f))),
        ScreenMatchMode.Shrink => Math.Max(scale.X, scale.Y),
        _ => Math.Min(scale.X, scale.Y),
    };
}
