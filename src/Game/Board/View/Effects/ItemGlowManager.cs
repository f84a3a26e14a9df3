using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>
/// Lets items glow. The light lies before all items that haven't been brought to the front, so that it falls on the neighbours
/// of one that has. It ends with the graphic at the latest.
/// </summary>
[Before<StaticSpriteGraphicController>("which takes all renderers back into their pool, lent or not")]
public sealed class ItemGlowManager :
    GameSystem<ItemGlowManager>,
    IEventHandler<BoardUpdateEvent>,
    IEventHandler<WillDestroyItemEvent>,
    IEventHandler<WillDestroyGraphicEvent>
{
    private readonly Pool<Glow> m_pool = new(initialCapacity: 16);
    private readonly List<Glow> m_glows = [];
    private SpriteRendererPool m_rendererPool = null!;

    /// <inheritdoc cref="TransitionDuration"/>
    [Designer(Min = 0.01)]
    private float m_transitionDuration = 0.2f;

    /// <summary>The shape of the light for items whose template says nothing of it.</summary>
    [Designer]
    public Sprite DefaultSDFSprite { get; set; } = null!;

    /// <summary>What glows fade in from and out to.</summary>
    [Designer]
    public Material ZeroGlowMaterialTemplate { get; set; } = CreateMaterial(width: 0f, softness: 1f, intensity: 0f);

    [Designer]
    public Material DefaultGlowMaterialTemplate { get; set; } = CreateMaterial(width: 0.8f, softness: 1f, intensity: 1f);

    [Designer]
    public Material SharpGlowMaterialTemplate { get; set; } = CreateMaterial(width: 0.5f, softness: 0.6f, intensity: 1.6f);

    [Designer]
    public Color DefaultGlowColor { get; set; } = Color.White;

    /// <summary>Of the glows that are made from now on.</summary>
    public int SortingLayerId { get; set; }

    public int DefaultSortingLayerId => BoardOrder.Glow.LayerId;

    /// <summary>How long glows take to come and go, in seconds.</summary>
    public float TransitionDuration => m_transitionDuration;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_rendererPool = sceneContainer.Resolve<SpriteRendererPool>();
        SortingLayerId = DefaultSortingLayerId;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<BoardUpdateEvent>(this);
        eventManager.AddListener<WillDestroyItemEvent>(this);
        eventManager.AddListener<WillDestroyGraphicEvent>(this);
    }

    /// <summary>Lets a graphic glow, or glow in another way.</summary>
    /// <param name="color">That of the item's template unless it is given, like the material.</param>
    /// <param name="instant">Doesn't fade.</param>
    public void SetGlow(GraphicHandle handle, Color? color = null, Material? material = null, bool instant = false)
    {
        if (instant)
            SetGlowInstant(handle, color, material);
        else
            SetGlowAnimated(handle, color, material);
    }

    public void SetGlowInstant(GraphicHandle handle, Color? color = null, Material? material = null) =>
        Fade(handle, color, material, removeOnComplete: false).Advance(1f);

    public void SetGlowAnimated(GraphicHandle handle, Color? color = null, Material? material = null, bool removeOnComplete = false) =>
        Fade(handle, color, material, removeOnComplete);

    /// <summary>Does nothing for a graphic that doesn't glow.</summary>
    /// <inheritdoc cref="SetGlow"/>
    public void RemoveGlow(GraphicHandle handle, bool instant = false)
    {
        if (instant)
            RemoveGlowNow(handle);
        else if (Find(handle) is { } glow)
            glow.FadeTo(glow.Renderer.Color, ZeroGlowMaterialTemplate, endsWhenFaded: true);
    }

    public void RemoveGlowNow(GraphicHandle handle)
    {
        if (Find(handle) is { } glow)
            Remove(glow);
    }

    /// <summary>Hides a glow for a while, or shows it again.</summary>
    public void SetActive(GraphicHandle handle, bool active) => Find(handle)?.Renderer.Enabled = active;

    /// <returns>Null if the item doesn't glow, which is logged.</returns>
    [PublicAPI]
    public SpriteMeshRenderer? GetRenderer(Item item)
    {
        bool hasGraphic = Session.GraphicManager.TryGetOwnedHandle(item, out GraphicHandle handle);
        if (Find(handle) is { } glow)
            return glow.Renderer;
        EngineLog.Exception(new KeyNotFoundException(
            hasGraphic ? $"Could not get glow for item {item}" : $"Could not get graphic handle for item {item}"));
        return null;
    }

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        for (int i = m_glows.Count - 1; i >= 0; i--)
        {
            Glow glow = m_glows[i];
            if (!glow.IsFading)
                continue;
            glow.Advance(evt.DeltaTime / m_transitionDuration);
            if (glow is { IsFading: false, EndsWhenFaded: true })
                Remove(glow);
        }
    }

    public void OnEventReceived(ref WillDestroyItemEvent evt)
    {
        if (Session.GraphicManager.TryGetOwnedHandle(evt.Item, out GraphicHandle handle))
            RemoveGlow(handle, instant: true);
    }

    public void OnEventReceived(ref WillDestroyGraphicEvent evt) => RemoveGlow(evt.Handle, instant: true);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        while (m_glows.Count > 0)
            Remove(m_glows[^1]);
    }

    private static Material CreateMaterial(float width, float softness, float intensity)
    {
        Material material = new(Shaders.Glow);
        material.Set(ShaderProperty.Id("_GlowWidth"), width);
        material.Set(ShaderProperty.Id("_GlowSoftness"), softness);
        material.Set(ShaderProperty.Id("_GlowIntensity"), intensity);
        return material;
    }

    private Glow? Find(GraphicHandle handle)
    {
        foreach (Glow glow in m_glows)
        {
            if (glow.Graphic.Equals(handle) && handle.IsValid)
                return glow;
        }

        return null;
    }

    private Glow Fade(GraphicHandle handle, Color? color, Material? material, bool removeOnComplete)
    {
        GlowEffect? effect = null;
        if (Session.GraphicManager.TryGetOwnerItem(handle, out Item item))
            item.Template.TryGetComponent(out effect);
        color ??= effect?.Color ?? DefaultGlowColor;
        Glow glow = Find(handle) ?? Add(handle, effect, color.Value);
        glow.FadeTo(color.Value, material ?? effect?.Material ?? DefaultGlowMaterialTemplate, removeOnComplete);
        return glow;
    }

    /// <summary>The new glow is still dark.</summary>
    private Glow Add(GraphicHandle handle, GlowEffect? effect, Color color)
    {
        SpriteMeshRenderer renderer = m_rendererPool.Rent();
        renderer.Sprite = effect?.SDFSprite ?? DefaultSDFSprite;
        renderer.Color = color;
        ref Graphic graphic = ref Session.GraphicManager.GetGraphic(handle);
        // Items of several parts sort them among themselves.
        bool hasParts = graphic.Target is PoolObject { SelfSortingGroup: not null } or SkeletalAnimatorHelper { SortingGroup: not null };
        (renderer.SortingLayer, renderer.SortingOrder) = hasParts ? (0, -1) : (SortingLayerId, BoardOrder.Glow.OrderInLayer);
        renderer.Transform.SetParent(graphic.Transform, keepWorldPlace: false);
        renderer.Transform.LocalScale = new Vector3(effect?.Scale ?? 1f);
        Glow glow = m_pool.Get();
        glow.Begin(handle, renderer, ZeroGlowMaterialTemplate);
        m_glows.Add(glow);
        return glow;
    }

    private void Remove(Glow glow)
    {
        m_glows.Remove(glow);
        m_rendererPool.Release(glow.Renderer);
        m_pool.Release(glow);
    }
}
