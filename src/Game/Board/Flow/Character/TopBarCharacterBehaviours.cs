using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Flow;

/// <summary>Lets a character who stays in a loop do something else now and then.</summary>
public abstract class TopBarCharacterLoopBehaviour : StateCallback
{
    /// <summary>Only the wait of the last entry counts, or he would get ever more restless.</summary>
    private int m_entries;

    /// <summary>The least and the most seconds before he acts.</summary>
    [Designer]
    public Vector2 WaitRange { get; set; }

    protected void ActLater(Animator animator, int animationCount, bool ifSad)
    {
        animator.SetInt(TopBarCharacterHashes.Index, Chance.Shared.Next(animationCount));
        ActLaterAsync(animator, ifSad).Forget();
    }

    private async Promise ActLaterAsync(Animator animator, bool ifSad)
    {
        int entry = ++m_entries;
        await Promise.Wait(float.Lerp(WaitRange.X, WaitRange.Y, Chance.Shared.NextSingle()));
        if (entry == m_entries && animator.Exists() && animator.GetBool(TopBarCharacterHashes.Sad) == ifSad && !animator.GetBool(TopBarCharacterHashes.Excited))
            animator.SetTrigger(TopBarCharacterHashes.Act);
    }
}

public sealed class TopBarCharacterIdleBehaviour : TopBarCharacterLoopBehaviour
{
    [Designer(Min = 0)]
    public int IdleAnimationCount { get; set; }

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => ActLater(animator, IdleAnimationCount, ifSad: false);
}

public sealed class TopBarCharacterSadBehaviour : TopBarCharacterLoopBehaviour
{
    [Designer(Min = 0)]
    public int SadAnimationCount { get; set; }

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => ActLater(animator, SadAnimationCount, ifSad: true);
}

/// <summary>Tells the loops' callbacks and the transitions what kind of motion runs.</summary>
internal sealed class TopBarCharacterMoodBehaviour(bool isSad, bool isExcited) : StateCallback
{
    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        animator.SetBool(TopBarCharacterHashes.Sad, isSad);
        animator.SetBool(TopBarCharacterHashes.Excited, isExcited);
    }
}
