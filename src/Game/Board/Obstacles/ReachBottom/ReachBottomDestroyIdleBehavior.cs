/*
 * Waits for a random time whenever its animator state is entered, then draws an idle animation and
 * sends it as an event for the item. It plays nothing itself: ReachBottomDestroyComponentManager
 * receives the event and sets the animator, and it also supplies ItemManager, BoardEventManager
 * and DelayRange beforehand.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Obstacles;

/// <summary>Proposes one of the idle animations after the puppet has rested for a while.</summary>
public sealed class ReachBottomDestroyIdleBehavior(params WeightedIdleAnimation[] idleAnimations) : ItemIdleBehavior
{
    [Designer]
    private WeightedIdleAnimation[] m_idleAnimations = idleAnimations;

    /// <summary>The shortest and the longest rest, in seconds.</summary>
    public Vector2 DelayRange { get; set; }

    /// <summary>Drawn by the weights; 0 if there is none to draw.</summary>
    public int GetIdleAnimationId()
    {
        float sum = 0f;
        foreach (WeightedIdleAnimation animation in m_idleAnimations)
            sum += animation.Weight;
        float drawn = RandomCache.Next(0f, sum);
        sum = 0f;
        // Takes the first entry whose running sum reaches the drawn number. With weights 1 and 3
        // and 2.5 drawn, the sums are 1 and 4, so the second entry's Index is returned, not its
        // place in the array.
        foreach (WeightedIdleAnimation animation in m_idleAnimations)
        {
            sum += animation.Weight;
            if (sum >= drawn)
                return animation.Index;
        }

        return 0;
    }

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (TryGetHelper(animator, out SkeletalAnimatorHelper? helper))
            ReportLaterAsync(GameSession.Current!, helper, layer).Forget();
    }

    protected override void Report(int itemGuid, int layer)
    {
        int id = GetIdleAnimationId();
        // The item may have gone during the rest, hence the lookup by id.
        if (ItemManager!.TryGetItem(itemGuid, out Item item))
            Send(new ReachBottomDestroyIdleStartEvent(item, id), item);
    }

    private async Promise ReportLaterAsync(GameSession session, SkeletalAnimatorHelper helper, int layer)
    {
        // The id is read after the wait, so a puppet that has changed items meanwhile reports its
        // present one. A wait that yields false reports nothing.
        if (await session.WaitAsync(RandomCache.Next(DelayRange.X, DelayRange.Y)))
            Report(helper.ItemGuid, layer);
    }
}

[Designer]
public record struct WeightedIdleAnimation(int Index, float Weight);
