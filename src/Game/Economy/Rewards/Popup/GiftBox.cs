using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>The short way to the reward popup.</summary>
public static class GiftBox
{
    /// <summary>Shows the rewards in a box, or without one if it is <see cref="ChestType.None"/>, and pays them.</summary>
    /// <remarks>Mark them as paid right before: one write takes that to the disk with what the popup owes.</remarks>
    /// <returns>False where there is no popup, and the rewards were granted without a show.</returns>
    public static async Promise<bool> OpenAsync(
        IReadOnlyList<Reward> rewards, string header, ChestType box = ChestType.GiftboxPurple, string tap = "Tap To Open")
    {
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
