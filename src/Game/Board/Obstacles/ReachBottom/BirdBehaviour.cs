/*
 * Builds the pooled bird puppet and readies it for each use. The template hooks a callback to the
 * Rest state and hands the puppet's renderer and animator to the component, which rebinds the
 * animator whenever it is enabled.
 */
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>The puppet of a bird.</summary>
public sealed class BirdBehaviour : PuppetMask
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

    protected override void OnCreated()
    {
        // Only an empty list is filled from the children, so renderers already set aren't listed
        // twice.
        if (Renderers.Count > 0)
            return;
        EngineLog.Warning("Bird renderers are not set. Collecting them from children.");
        SceneObject.GetComponentsInChildren(Renderers);
    }

    /// <summary>Its last session may have ended in the middle of a fall or a flight.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        m_animator?.Rebind();
    }
}
