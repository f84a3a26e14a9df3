/*
 * Builds the padlock from two icons under one animator. Unlock and Idle only set a trigger; the
 * motion itself lies in the pass_lock animation.
 */
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>A padlock that springs open and vanishes.</summary>
public sealed class AnimatedLock : Component
{
    public static readonly int UnlockProp = AnimatorHash.Of("Unlock");
    public static readonly int IdleProp = AnimatorHash.Of("Idle");

    private Animator m_animator = null!;

    public static AnimatedLock Add(Transform parent)
    {
        RectTransform root = parent.AddRect("Padlock", Vector2.Zero, Vector2.Zero);
        RectTransform whole = root.AddRect("lock", Vector2.Zero, Vector2.Zero);
        // The hinge stands 17 units to the left and the shackle 17 to the right of it, so the
        // shackle is centred on the lock but swings about the hinge when that turns.
        UiImage shackle = whole.AddRect("hinge", new Vector2(-17f, 0f), Vector2.Zero).AddIcon("pass/lock_shackle", 60f, new Vector2(17f, 24f));
        shackle.IsPointerTarget = whole.AddIcon("pass/lock_body", 74f, new Vector2(0f, -16f)).IsPointerTarget = false;
        Animator animator = root.AddAnimator("pass_lock");
        return root.SceneObject.AddComponent<AnimatedLock>(padlock => padlock.m_animator = animator);
    }

    public void Unlock() => m_animator.SetTrigger(UnlockProp);

    public void Idle() => m_animator.SetTrigger(IdleProp);
}
