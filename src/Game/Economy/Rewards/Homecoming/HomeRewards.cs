/*
 * Wires up the objects that show rewards on the home screen, all below one new root. The pools for
 * flying icons come first, then the player for won levels, the counters it can feed, the
 * controller that maps reward types to their targets, and the grid popup.
 */
using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Ui;

namespace Tallbrook.Economy;

/// <summary>Adds all that brings rewards to the home screen.</summary>
public static class HomeRewards
{
    /// <param name="steps">Gets the rewards of a won level as its next step.</param>
    /// <param name="others">Where boosters and tools fly, which have no counter at home.</param>
    public static void Add(Transform parent, Sequence steps, RewardCounter gold, RewardCounter tickets, RewardCounter lives, RewardCounter others)
    {
        Transform root = new SceneObject("Rewards", parent).Transform;
        FlyingIcons.AddPools(root);
        root.SceneObject.AddComponent<WellDoneRewardSequencePlayer>(player => player.Sequence = steps);

        // Five above the canvas order that GridRewardAnimation.Add gives the grid.
        Transform stage = root.AddScreen("Counters", CanvasOrder.Rewards + 5).Transform;
        stage.SceneObject.AddComponent<MainRewardController>(counters =>
        {
            counters.RewardTypes = [LevelRewardType.Gold, LevelRewardType.Ticket];
            counters.AnimStartRef = stage.AddRect("Start", new Vector2(0f, -80f), Vector2.Zero);
            counters.SpawnVfx = stage.AddParticles("rewards/burst");
            counters.AddEntry(LevelRewardAnimationData.For("rewards/flight_gold", FlyingIcons.Coin, gold));
            counters.AddEntry(LevelRewardAnimationData.For("rewards/flight_tickets", FlyingIcons.Ticket, tickets));
        });

        // Gold and tickets use the batch type and the other two move to an icon. Only
        // LivesUnlimited overrides its end scale, with 0.4; GridRewardAnimation.Collect asks to
        // ignore overrides for tickets alone, so this one still counts there.
        RewardAnimationController.Add(root,
        [
            new(RewardType.Gold, RewardContainer.For(gold, RewardCollectAnimationType.BatchCollect)),
            new(RewardType.Ticket, RewardContainer.For(tickets, RewardCollectAnimationType.BatchCollect)),
            new(RewardType.LivesUnlimited, RewardContainer.For(lives, RewardCollectAnimationType.MoveToIcon) with
            {
                OverrideScaleDownTarget = true,
                ScaleDownTarget = 0.4f,
            }),
            new(RewardType.Hammer, RewardContainer.For(others, RewardCollectAnimationType.MoveToIcon)),
        ]);
        GridRewardAnimation.Add(root);
    }
}
