/*
 * Holds the looks of a box and its pieces and shakes the box after a hit.
 * CollectiveObstacleController calls Shake while pieces are left and sets IsGoing once the box
 * bursts. One handle follows the running jerk, so a new shake or ReleaseLook can stop it.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Composite;

/// <summary>The pieces of one chain in their box.</summary>
public sealed class CollectiveIGroup(GameSession session, int chain) : TrayGroup(session, chain)
{
    [BoardPool(capacity: 24)]
    public static readonly PoolTemplate Egg = PuppetRig.Pooled("egg", static helper =>
    {
        helper.Animator.AddCallback("Idle", new CollectiveObstacleIdleBehavior());
        // A rented egg may have been collected before, so its animator starts afresh.
        helper.PoolObject!.Rented.Add(helper.ResetAnimator);
    });

    [BoardPool(capacity: 24)]
    public static readonly PoolTemplate Peg = Holder("egg_nest", "board/egg_box/nest");

    private TweenHandle m_shakeHandle;

    /// <summary>It has burst, and its cells are about to open.</summary>
    public bool IsGoing { get; set; }

    /// <summary>Jerks the box one way and back, then half as far another way.</summary>
    public void Shake(float strength, float seconds)
    {
        // A shake may still run. Without going back to the origin first, the box could jump when
        // the new one starts.
        StopShake();
        Transform box = Session.GraphicManager.GetTransform(BoxGraphicHandle);
        Jerk(strength).OnCompleted(this, _ => Jerk(strength / 2f));

        TweenHandle Jerk(float distance)
        {
            Vector3 way = Vector3.Transform(Vector3.UnitY, Rotations.FromDegrees(-RandomCache.Next(0, 360)));
            // The second jerk overwrites the handle of the first, which has ended by then.
            // Strength 0.2 moves the box 0.2, then 0.1 in a newly drawn direction.
            return m_shakeHandle = box.JTMove(Origin + (way * distance), seconds).SetLoops(TweenLoopType.Yoyo, 1);
        }
    }

    public override void ReleaseLook()
    {
        // Completing the first jerk would start the second on a box that is being released, so no
        // callbacks may run.
        GraphicManager.KillTweenNoCallbacks(m_shakeHandle);
        base.ReleaseLook();
    }

    private void StopShake()
    {
        GraphicManager.KillTweenNoCallbacks(m_shakeHandle);
        Session.GraphicManager.GetTransform(BoxGraphicHandle).Position = Origin;
    }
}
