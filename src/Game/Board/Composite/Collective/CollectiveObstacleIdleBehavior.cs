using Tallbrook.Engine.Animation;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Composite;

/// <summary>Forgets an action that was asked for while the piece was busy.</summary>
public sealed class CollectiveObstacleIdleBehavior : StateCallback
{
    private static readonly int s_actionHash = AnimatorHash.Of("action");

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (animator.HasTrigger(s_actionHash))
            animator.ResetTrigger(s_actionHash);
    }
}
