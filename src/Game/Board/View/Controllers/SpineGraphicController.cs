/*
 * Shows items as animated puppets that are either rented from the prefab pool or instantiated from
 * a rig. Creation gets the puppet, allocates a graphic with the puppet as its target, and then
 * sets scale, colour, animator layer and sorting. Later calls find the puppet again through the
 * handle. Release sends a pooled puppet back and destroys any other, then empties the graphic.
 * ResolveDependencies has to run before a graphic is shown or hidden, as the glow manager comes
 * from there.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>Draws an item as a puppet whose animator has a layer for each level.</summary>
public sealed class SpineGraphicController : BaseGraphicController<SpineGraphicController>
{
    /// <summary>
    /// Levels beyond it share this layer: level 5 plays layer 2, and level -1 plays layer 0.
    /// </summary>
    private const int HighestLayer = 2;

    /// <summary>What a row of the board may add to a graphic's depth without lifting it.</summary>
    private const float DepthPerRow = -0.001f;

    private static readonly int s_levelHash = AnimatorHash.Of("level");

    private ItemGlowManager m_glowManager = null!;

    public override int ControllerId => 2;

    /// <summary>On the size of a slot.</summary>
    [Designer]
    public float GraphicScaleMultiplier { get; set; } = 1f;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_glowManager = boardContainer.Resolve<ItemGlowManager>();
    }

    /// <exception cref="InvalidCastException">The template names no puppet.</exception>
    public override ref Graphic CreateGraphic(ItemTemplate template, out GraphicHandle gHandle, Item item)
    {
        SkeletalAnimatorHelper helper = GetPuppet(template);
        ref Graphic graphic = ref CreateGraphic(helper, out gHandle);
        int level = Math.Clamp(template.Level, 0, HighestLayer);
        if (level >= helper.Animator.LayerCount)
            EngineLog.Error($"The animator of {template.Name} has no layer {level}, so the puppet stands still.", template);
        // The weight brings in the layer of this level, and the animator's parameter is then given
        // the same clamped number, so the two agree.
        helper.SetLayerWeight(level, 1f);
        helper.Animator.TrySetInt(s_levelHash, level);
        graphic.BaseSortingLayerValue = SortingUtility.LayerIdToIndex(SortingUtility.BoardBackground) + (int)template.Layer;
        UpdateSorting(gHandle);
        return ref graphic;
    }

    /// <summary>Makes a graphic of a puppet, which goes when the caller releases the graphic.</summary>
    public ref Graphic CreateGraphic(SkeletalAnimatorHelper spineHelper, out GraphicHandle gHandle)
    {
        // A rented puppet may still be turned from its last use. This is the world rotation, so a
        // turned parent doesn't tilt it.
        spineHelper.Transform.Rotation = Quaternion.Identity;
        ref Graphic graphic = ref Allocate(spineHelper, spineHelper.Transform, out gHandle);
        // Must be set before SetScale, which multiplies by it. With a slot 1.5 wide and a
        // multiplier of 1, a scale of 2 gives the puppet a local scale of 3.
        graphic.BaseScale = new Vector2(Session.BoardViewManager.GetSlotWorldSize(1) * GraphicScaleMultiplier);
        SetScale(gHandle, Vector2.One);
        SetColor(gHandle, Color.White);
        return ref graphic;
    }

    /// <summary>Shows at once, without the offsets.</summary>
    public override void SetScale(GraphicHandle handle, Vector2 scale)
    {
        ref Graphic graphic = ref Manager.GetGraphic(handle);
        graphic.Scale = scale;
        // Scales the anchor where the puppet has one, so that the rest of it keeps its size, and
        // otherwise the whole puppet. Depth stays at 1.
        SkeletalAnimatorHelper helper = GetHelper(handle);
        (helper.ScaleAnchor ?? helper.Transform).LocalScale = new Vector3(graphic.BaseScale * scale, 1f);
    }

    /// <summary>A puppet never gets brighter than its pictures.</summary>
    public override void SetColor(GraphicHandle handle, Color color)
    {
        Puppet puppet = GetHelper(handle).Renderer;
        // Without a renderer nothing is stored either, so the graphic keeps its former colour.
        if (!puppet.Exists())
            return;
        // Stored first, because GetAggregateColor is given only the handle and has to find the new
        // colour in the graphic. A channel that comes out at 1.4 is then cut to 1.
        Manager.GetGraphic(handle).Color = color;
        puppet.Color = (Color)Vector4.Clamp(GetAggregateColor(handle), Vector4.Zero, Vector4.One);
    }

    /// <summary>A puppet that is lifted off the board casts its shadow.</summary>
    public override void SetPosition(GraphicHandle handle, Vector3 position)
    {
        base.SetPosition(handle, position);
        // A puppet without a shadow material has no shadow to switch, and a graphic without a
        // puppet is left alone.
        if (Manager.GetGraphic(handle).Target is not SkeletalAnimatorHelper { ShadowMaterial: { } shadow } helper)
            return;
        // Lifting makes the depth more negative. With a Height of 9 the limit is -0.01: a puppet
        // at -0.005 is merely in some row and loses its shadow, one at -0.5 is lifted and gets it.
        if (position.Z > DepthPerRow * (Height + 1))
            MaterialUtility.RemoveShadow(helper.Renderer, shadow);
        else
            MaterialUtility.AddShadow(helper.Renderer, shadow);
    }

    public override void UpdateSorting(GraphicHandle handle)
    {
        (int layerId, int orderInLayer) = CalculateFinalSorting(handle);
        GetHelper(handle).SetSorting(layerId, orderInLayer);
    }

    /// <summary>A hidden puppet goes on moving.</summary>
    public override void SetActive(ref Graphic graphic, bool active)
    {
        // Unlike GetHelper this puts up with a missing or destroyed puppet, and then leaves the
        // glow as it is too.
        if (graphic.Target is not SkeletalAnimatorHelper helper || !helper.Exists())
            return;
        if (helper.Renderer.Exists())
            helper.Renderer.Enabled = active;
        // The glow is told separately, as switching the puppet's renderer doesn't reach it.
        m_glowManager.SetActive(graphic.Handle, active);
    }

    public override void ReleaseGraphicContent(ref Graphic graphic)
    {
        // The target is read here and cleared only at the end, since it alone leads to the puppet
        // that must be given back.
        base.ReleaseGraphicContent(ref graphic);
        SkeletalAnimatorHelper helper = (SkeletalAnimatorHelper)graphic.Target!;
        // Whoever rents it next mustn't speak for this item, nor find its bones taken.
        helper.ItemGuid = -1;
        (helper as ExtendedSkeletalAnimatorHelper)?.ResetBones();
        // Mirrors the two ways of GetPuppet: a rented puppet goes back to its pool, an
        // instantiated one belongs to this graphic and is destroyed.
        if (helper.PoolObject is { } instance)
        {
            PrefabPool.ReturnInstance(instance, showErrors: true);
            // Checked again after the return, as the instance may be gone by then. GetPuppet
            // switches the object on when it is rented next.
            if (instance.Exists())
                instance.SceneObject.SetActive(false);
        }
        else if (helper.Exists())
        {
            helper.SceneObject.Destroy();
        }

        graphic.Target = null;
        graphic.Transform = null;
    }

    private static SkeletalAnimatorHelper GetPuppet(ItemTemplate template)
    {
        // A prefab wins over a rig. The rig is used only where no prefab is named, and a template
        // with neither throws.
        if (template.GraphicDefinition.Prefab is not { } pooled)
            return template.GraphicDefinition.Rig?.Instantiate() ?? throw NoPuppet(template);
        PoolObject instance = PrefabPool.Rent(pooled);
        if (instance.CustomReference is not SkeletalAnimatorHelper helper)
        {
            // Given back before throwing, or the instance would stay rented with nobody to return
            // it.
            PrefabPool.ReturnInstance(instance, showErrors: true);
            throw NoPuppet(template);
        }

        instance.SceneObject.SetActive(true);
        return helper;
    }

    private static InvalidCastException NoPuppet(ItemTemplate template) => new($"The graphic of {template.Name} is no puppet");

    /// <summary>
    /// The cast lets null through, so callers need a graphic whose content isn't released yet.
    /// </summary>
    private SkeletalAnimatorHelper GetHelper(GraphicHandle handle) => (SkeletalAnimatorHelper)Manager.GetGraphic(handle).Target!;
}
