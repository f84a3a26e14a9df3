/*
 * Drives a padlock's animator for taps, for its own hit and for hits on other locks of its group.
 * The pool template's callback adds the component and hands it the animator, which all methods
 * rely on. Instances are reused, so enabling and disabling reset the animator's state.
 */
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>Moves a padlock.</summary>
public sealed class TargetObstacleBehavior : Component, ITapAnimator
{
    [BoardPool(capacity: 24)]
    public static readonly PoolTemplate Template = PuppetRig.Pooled("padlock", static helper =>
        helper.PoolObject!.CustomReferences = [helper.SceneObject.AddComponent<TargetObstacleBehavior>(b => b.m_animator = helper.Animator)]);

    private static readonly int s_tap = AnimatorHash.Of("Tap");
    private static readonly int s_hit = AnimatorHash.Of("Hit");
    private static readonly int s_isHit = AnimatorHash.Of("IsHit");
    private static readonly int s_hitReaction = AnimatorHash.Of("HitReaction");

    private Animator m_animator = null!;

    public void OnTapped() => m_animator.SetTrigger(s_tap);

    public void OnHit()
    {
        m_animator.SetTrigger(s_hit);
        // Stays set until OnDisabled clears it, so a padlock that is rented again doesn't begin as
        // already hit.
        m_animator.SetBool(s_isHit, true);
    }

    public void PlayNeighbourHitFeedback() => m_animator.SetTrigger(s_hitReaction);

    protected override void OnEnabled() => m_animator.Rebind();

    protected override void OnDisabled() => m_animator.SetBool(s_isHit, false);
}
