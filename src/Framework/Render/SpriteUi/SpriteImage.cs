using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Framework.Render;

/// <summary>
/// Fits a sprite into the rect of its object. It draws through a renderer on an object of its own, so give it its values
/// once it has been added.
/// </summary>
public sealed class SpriteImage : SpriteUIElement
{
    private const float SmallestFill = 0.0001f;
    private const float Threshold = 0.0001f;

    public SpriteMeshRenderer Renderer => field ??= AddRenderer();

    public Transform RendererTransform => Renderer.Transform;

    public Sprite? Sprite
    {
        get => Renderer.Sprite;
        set => Renderer.Sprite = value;
    }

    public SpriteImageType Type { get; set; }

    /// <summary>Leaves room at two sides of a simple sprite where the rect has other proportions.</summary>
    public bool PreserveAspect { get; set; } = true;

    public SpriteFillMethod FillMethod { get; set; }

    /// <summary>The visible share of a filled image from the left, from 0 to 1.</summary>
    public float FillAmount { get; set; } = 0.5f;

    /// <summary>Makes the borders thinner.</summary>
    public float PixelsPerUnitMultiplier { get; set; } = 1f;

    public MaskMode MaskMode
    {
        get => Renderer.MaskMode;
        set => Renderer.SetMaskMode(value, Renderer.MaskChannel);
    }

    public MaskChannel MaskChannel
    {
        get => Renderer.MaskChannel;
        set => Renderer.SetMaskMode(Renderer.MaskMode, value);
    }

    /// <summary>Fits the sprite at once; otherwise changes show with the late update.</summary>
    public void UpdateTransform()
    {
        if (!Sprite.Exists())
            return;
        Rect rect = RectTransform.Rect;
        bool isShortened = Type == SpriteImageType.Filled && SpriteImageUtility.IsLinearFill(FillMethod);
        if (SpriteImageUtility.ImageTypeToDrawMode(Type) == SpriteDrawMode.Simple || !SpriteUtility.IsSliced(Sprite))
            FitSimply(Sprite, rect);
        else
            FitSliced(isShortened ? rect with { Size = rect.Size * new Vector2(Math.Clamp(FillAmount, SmallestFill, 1f), 1f) } : rect);
    }

    /// <summary>Fetches the renderer back if somebody has moved it elsewhere, and fits the sprite.</summary>
    public void UpdateProperties()
    {
        if (RendererTransform.Parent != Transform)
        {
            EngineLog.Error($"SpriteImage {SceneObject.Name} invalid internal Renderer parent ({RendererTransform.Parent}. Fixing...", this);
            RendererTransform.SetParent(Transform, keepWorldPlace: false);
            RendererTransform.LocalRotation = Quaternion.Identity;
        }

        UpdateTransform();
    }

    public void MarkAllDirty() => MarkColorDirty();

    protected override void SetFinalColor(Color finalColor) => Renderer.Color = finalColor;

    protected override void OnEnabled()
    {
        UpdateTransform();
        UpdateColor();
        Renderer.SceneObject.SetActive(true);
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        UpdateProperties();
    }

    protected override void OnDisabled() => Renderer.SceneObject.SetActive(false);

    private SpriteMeshRenderer AddRenderer() =>
        new SceneObject($"INTERNAL_{nameof(SpriteMeshRenderer)}", Transform).AddComponent<SpriteMeshRenderer>();

    private void FitSimply(Sprite sprite, in Rect rect)
    {
        Vector2 scale = rect.Size / sprite.Size;
        if (PreserveAspect)
            scale = new Vector2(Math.Min(scale.X, scale.Y));
        Renderer.DrawMode = SpriteDrawMode.Simple;
        Place(rect.Center - (sprite.LocalRect.Center * scale), scale);
    }

    private void FitSliced(in Rect rect)
    {
        float scale = UiImage.UnitsPerWorldUnit / PixelsPerUnitMultiplier;
        Vector2 size = rect.Size / scale;
        Renderer.DrawMode = SpriteDrawMode.Sliced;
        if (!Renderer.Size.Approximately(size, Threshold))
            Renderer.Size = size;
        Place(rect.Center, new Vector2(scale));
    }

    private void Place(Vector2 position, Vector2 scale)
    {
        Renderer.Transform.LocalPosition = new Vector3(position, 0f);
        Renderer.Transform.LocalScale = new Vector3(scale, 1f);
    }
}
