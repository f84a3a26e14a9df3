using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Keeps a <see cref="SpriteCanvas"/> in front of the camera, filling its view, and measures it in units of a reference.</summary>
public sealed class SpriteCanvasScaler : Component
{
    private const float DistanceFromCamera = 1f;

    private Camera? m_camera;

    public Vector2 ReferenceResolution
    {
        get;
        set => Set(ref field, value);
    } = new(1080f, 1920f);

    public ScreenMatchMode ScreenMatchMode
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>0 keeps the width of the reference, 1 its height.</summary>
    public float MatchWidthOrHeight
    {
        get;
        set => Set(ref field, value);
    }

    public RectTransform RectTransform => SceneObject.RectTransform;

    /// <summary>Brings the canvas in line with the camera; that happens by itself in every late update.</summary>
    public void UpdateAll()
    {
        FetchCamera();
        UpdateScale();
        UpdatePosition();
    }

    public void FetchCamera() => m_camera = SpriteUIUtility.CurrentCamera;

    public void UpdateScale()
    {
        if (!m_camera.Exists())
            return;
        float scale = GetScale(m_camera.WorldSize / ReferenceResolution);
        RectTransform.Pivot = new Vector2(0.5f);
        RectTransform.SetSize(m_camera.WorldSize / scale);
        RectTransform.LocalScale = new Vector3(scale, scale, 1f);
    }

    public void UpdatePosition()
    {
        if (!m_camera.Exists())
            return;
        Transform.Position = m_camera.Transform.ToWorldPoint(new Vector3(0f, 0f, DistanceFromCamera));
        if (Transform.Rotation != m_camera.Transform.Rotation)
            Transform.Rotation = m_camera.Transform.Rotation;
    }

    protected override void OnEnabled() => UpdateAll();

    protected override void OnLateUpdate() => UpdateAll();

    private void Set<T>(ref T setting, T value)
    {
        setting = value;
        UpdateScale();
    }

    private float GetScale(Vector2 scale) => ScreenMatchMode switch
    {
        // Half-way between a half and a double is 1.
        ScreenMatchMode.MatchWidthOrHeight =>
            MathF.Exp(float.Lerp(MathF.Log(scale.X), MathF.Log(scale.Y), Math.Clamp(MatchWidthOrHeight, 0f, 1f))),
        ScreenMatchMode.Shrink => Math.Max(scale.X, scale.Y),
        _ => Math.Min(scale.X, scale.Y),
    };
}
