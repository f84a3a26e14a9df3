using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets the spawn mask cut a puppet that falls into the board.</summary>
public class PuppetMask : Component, IMaskable
{
    public Material DefaultMaterial { get; set; } = SpriteRenderer.DefaultMaterial;

    public List<Renderer> Renderers { get; set; } = [];

    public void SetMask(MaskMode mode, MaskChannel channel)
    {
        Material material = mode switch
        {
            MaskMode.None => DefaultMaterial,
            MaskMode.VisibleInsideMask => SpawnManager.SpawnMaskMaterial,
            _ => throw new ArgumentOutOfRangeException(nameof(mode), $"Unknown mask mode: {mode}"),
        };
        foreach (Renderer renderer in Renderers)
            renderer.Material = material;
    }

    /// <summary>For the recipe of a pooled puppet.</summary>
    internal static void Add(SkeletalAnimatorHelper puppet) =>
        puppet.PoolObject!.CustomReferences = [puppet.SceneObject.AddComponent<PuppetMask>(mask => mask.Renderers = [puppet.Renderer])];

    /// <summary>Its last item may have gone in the middle of a fall.</summary>
    protected override void OnEnabled() => SetMask(MaskMode.None, default);
}
