using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.View;

/// <summary>The picture behind the board. It stays in the middle of the view, wherever the camera goes.</summary>
[ExecutionOrder(100)] // After the camera.
public sealed class BackgroundView : BoardSceneComponent<BackgroundView>
{
    /// <summary>The picture reaches a little beyond the view, so that it can go back without showing its edges.</summary>
    private const float Overlap = 1.03f;

    private readonly Material m_material = new(Shaders.Sprite, "Background");
    private Camera m_camera = null!;
    private Transform m_scaleNode = null!;
    private Transform? m_picture;
    private SpriteRenderer m_vignette = null!;
    private TweenHandle m_colorTween;
    private TweenHandle m_scaleTween;
    private TweenHandle m_vignetteTween;

    /// <summary>While the level is played.</summary>
    public Color QuietColor { get; set; } = Color.FromHex("#dde2ec");

    /// <summary>For <see cref="Desaturate"/>; the way back takes half of it.</summary>
    public float ColorSeconds { get; set; } = 2f;

    public JTEase ColorEase { get; set; } = JTEase.InOutQuad;

    /// <summary>Whether the picture keeps its size on the screen when the camera zooms.</summary>
    public bool StaticBG { get; set; } = true;

    /// <summary>While it is off, the picture keeps its size in the world.</summary>
    public bool FitsView { get; set; } = true;

    [PublicAPI]
    public Transform ScaleTransform => m_scaleNode;

    [PublicAPI]
    public IReadOnlyList<SpriteRenderer> VignetteImages => [m_vignette];

    [PublicAPI]
    public SceneObject VignetteGameObject => m_vignette.SceneObject;

    /// <summary>Shows a picture without scenery, or none.</summary>
    public void SetSprite(Sprite? sprite)
    {
        m_picture?.SceneObject.Destroy();
        m_picture = null;
        if (sprite is null)
            return;

        SceneObject picture = new(sprite.Name, m_scaleNode);
        m_picture = picture.Transform;
        m_picture.LocalScale = new Vector3(new Vector2(Overlap / sprite.Size.X), 1f);
        picture.AddComponent<SpriteRenderer>(r => (r.Sprite, r.Material) = (sprite, m_material));
    }

    /// <summary>Draws the eye to the board.</summary>
    public void Desaturate() => AnimateColor(Color.White, QuietColor, ColorSeconds);

    /// <summary>Gives the picture its colours back.</summary>
    public void Saturate() => AnimateColor(QuietColor, Color.White, ColorSeconds / 2f);

    /// <summary>Puts the picture back to where it is during play.</summary>
    public void ResetDepth()
    {
        m_scaleTween.Kill();
        m_vignetteTween.Kill();
        FitsView = true;
        m_scaleNode.LocalScale = Vector3.One;
        m_vignette.SceneObject.SetActive(false);
    }

    /// <summary>Lets the picture go back a little and darkens its edges.</summary>
    public void Recede(float scale, float vignetteAlpha, float duration, JTEase ease)
    {
        m_scaleTween = m_scaleNode.JTScale(new Vector3(scale, scale, 1f), duration, ease);
        m_vignette.SceneObject.SetActive(true);
        m_vignette.Color = Color.Clear;
        m_vignetteTween = m_vignette.JTAlpha(vignetteAlpha, duration, ease);
        Saturate();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_camera = BoardScene.Container.Resolve<Camera>();
        m_scaleNode = new SceneObject("Scale", Transform).Transform;
        m_vignette = new SceneObject("Vignette", Transform, isActive: false).AddComponent<SpriteRenderer>(r =>
        {
            r.Sprite = EngineHost.Current.Assets.Get<Sprite>("ui/vignette");
            (r.SortingLayer, r.SortingOrder) = BoardOrder.Vignette;
        });
    }

    protected override void OnEnabled()
    {
        m_colorTween.Kill();
        m_material.Set(ShaderProperty.Color, Color.White);
    }

    protected override void OnStart() => BoardBackgroundImageService.Instance.PlaceChanged += Show;

    protected override void OnLateUpdate()
    {
        Transform.Position = m_camera.Transform.Position with { Z = 0f };
        Vector2 view = m_camera.WorldSize;
        if (FitsView)
            Transform.LocalScale = new Vector3(view.X, view.X, 1f);
        m_vignette.Transform.LocalScale = new Vector3(Vector2.One / m_vignette.Sprite!.Size * view / Transform.LocalScale.X, 1f);
    }

    protected override void OnDestroyed()
    {
        m_colorTween.Kill();
        m_scaleTween.Kill();
        m_vignetteTween.Kill();
        BoardBackgroundImageService.Instance.PlaceChanged -= Show;
    }

    private void Show(TownPlace place)
    {
        SetSprite(place.Background);
        for (int i = 0; i < place.Scenery.Length; i++)
            Scenery.Add(m_picture!, place.Background, place.Scenery[i], m_material, i + 1);
    }

    private void AnimateColor(Color from, Color to, float seconds)
    {
        m_colorTween.Kill();
        m_material.Set(ShaderProperty.Color, from);
        m_colorTween = m_material.JTColor(ShaderProperty.Color, to, seconds, ColorEase);
    }
}
