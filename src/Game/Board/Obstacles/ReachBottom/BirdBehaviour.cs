using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Obstacles;

/// <summary>Lets the spawn mask cut a bird that falls into the board.</summary>
public sealed class BirdBehaviour : Component, IMaskable
{
    [BoardPool(capacity: 6)]
    public static readonly PoolTemplate Template = PuppetRig.Pooled("bird", static puppet =>
    {
        puppet.Animator.AddCallback("Rest", new ReachBottomDestroyIdleBehavior(new(0, 3f), new(1, 2f), new(2, 1f)));
        puppet.PoolObject!.CustomReferences =
        [
            puppet.SceneObject.AddComponent<BirdBehaviour>(bird => (bird.Renderers, bird.m_animator) = ([puppet.Renderer], puppet.Animator)),
        ];
    });

    private Animator? m_animator;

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

    protected override void OnCreated()
    {
        if (Renderers.Count > 0)
            return;
        EngineLog.Warning("Bird renderers are not set. Collecting them from children.");
        SceneObject.GetComponentsInChildren(Renderers);
    }

    /// <summary>Its last session may have ended in the middle of a fall or a flight.</summary>
    protected override void OnEnabled()
    {
        SetMask(MaskMode.None, default);
        m_animator?.Rebind();
    }
}
