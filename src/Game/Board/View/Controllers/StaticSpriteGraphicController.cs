/*
 * Shows items and loose pictures with sprite renderers from the scene's pool. Creation rents a
 * renderer, fits the picture to its slots and makes the renderer the graphic's target, through
 * which sorting, colour and release find it again. ResolveDependencies must run before the first
 * creation, and disposal takes back every renderer still lent.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>Draws a single picture.</summary>
public sealed class StaticSpriteGraphicController : BaseGraphicController<StaticSpriteGraphicController>
{
    private SpriteRendererPool? m_spriteRendererPool;

    public override int ControllerId => 0;

    /// <summary>Null between sessions.</summary>
    [PublicAPI]
    public ISpriteRendererPool? Pool => m_spriteRendererPool;

    /// <summary>
    /// The graphic's own sprite goes before the icon; null if the template has neither.
    /// </summary>
    public static Sprite? GetSprite(ItemTemplate template) => template.GraphicDefinition.Sprite ?? template.Icon;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_spriteRendererPool = sceneContainer.Resolve<SpriteRendererPool>();
    }

    public override ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item)
    {
        // The shorter side decides, so a template of 2 by 1 slots gets a picture of size 1 that
        // doesn't stick out.
        ref Graphic graphic = ref CreateGraphic(
            GetSprite(template)!, Math.Min(template.Width, template.Height), template.IconScale, usesShadow: true, out gHandle);
        // The pool adds this component switched off and switches it off again on return, so it is
        // on only for link items.
        if (template.Flags.ContainsAny(BoardFlags.LinkItem) && graphic.Transform!.SceneObject.TryGetComponent(out SquashAndStretch? squash))
            squash.Enabled = true;
        return ref graphic;
    }

    /// <summary>Draws a picture that belongs to no template. The caller releases it.</summary>
    /// <param name="size">The slots that it is to fill.</param>
    public ref Graphic CreateGraphic(Sprite sprite, int size, float scaleMultiplier, bool usesShadow, out GraphicHandle gHandle)
    {
        SpriteMeshRenderer renderer = m_spriteRendererPool!.Rent();
        renderer.Sprite = sprite;
        renderer.DrawMode = SpriteDrawMode.Simple;
        ref Graphic graphic = ref Allocate(renderer, renderer.Transform, out gHandle);
        graphic.UsesShadow = usesShadow;
        // The longer side fills the slots and the proportions stay. A sprite of 4 by 2 in a space
        // of 2 gets 2 / 4 = 0.5 and is drawn 2 by 1, before the multiplier.
        graphic.BaseScale = new Vector2(
            Session.BoardViewManager.GetSlotWorldSize(size) / Math.Max(sprite.Size.X, sprite.Size.Y) * scaleMultiplier);
        return ref graphic;
    }

    public override void UpdateSorting(GraphicHandle handle)
    {
        SpriteMeshRenderer renderer = GetRenderer(handle);
        (renderer.SortingLayer, renderer.SortingOrder) = CalculateFinalSorting(handle);
    }

    public override void SetColor(GraphicHandle handle, Color color)
    {
        // Stored first, as GetAggregateColor gets only the handle and reads the graphic.
        Manager.GetGraphic(handle).Color = color;
        GetRenderer(handle).Color = GetAggregateColor(handle);
    }

    public override void ReleaseGraphicContent(ref Graphic graphic)
    {
        base.ReleaseGraphicContent(ref graphic);
        // At the end of a session the pool may have taken everything back already.
        m_spriteRendererPool?.Release((SpriteMeshRenderer)graphic.Target!);
        graphic.Transform = null;
        graphic.Target = null;
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // Take everything back before dropping the reference. With the field null, a graphic
        // released later skips the pool, which would otherwise log a second return as an error.
        m_spriteRendererPool?.ResetPool();
        m_spriteRendererPool = null;
    }

    private SpriteMeshRenderer GetRenderer(GraphicHandle handle) => (SpriteMeshRenderer)Manager.GetGraphic(handle).Target!;
}
