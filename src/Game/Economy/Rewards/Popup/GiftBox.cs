using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>The short way to the reward popup.</summary>
public static class GiftBox
{
    /// <summary>Shows the rewards in a box, or without one if it is <see cref="ChestType.None"/>. The popup pays.</summary>
    /// <param name="markPaid">Runs right before the popup saves what it owes: one write takes both to the disk.</param>
    /// <returns>False where there is no popup, and the rewards were granted without a show.</returns>
    public static async Promise<bool> OpenAsync(
        IReadOnlyList<Reward> rewards, string header, Action markPaid, ChestType box = ChestType.GiftboxPurple, string tap = "Tap To Open")
    {
        markPaid();
        if (!DI.TryResolve<RewardAnimationController>(out RewardAnimationController? popup))
        {
            RewardService.Instance.GiveRewards(rewards);
            return false;
        }

        RewardAnimationSettings? settings = box == ChestType.None ? null : EngineHost.Current.Assets.Get<RewardAnimationSettings>("rewards/popup_chest");
        RewardAnimationData texts = new() { HeaderText = header, TapToOpenOrContinueString = tap };
        await popup.StartRewardAnimation(rewards, settings, texts, box);
        return true;
    }
}
