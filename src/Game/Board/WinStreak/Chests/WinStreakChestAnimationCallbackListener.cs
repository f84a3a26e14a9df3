/*
 * Hands the animation's open, reward and close calls on unchanged to ChestHelper, which starts out
 * null and which WinStreakChestHelper.Build sets while adding this component to the stage.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.WinStreak;

/// <summary>Takes the calls of the chest's animation.</summary>
public sealed class WinStreakChestAnimationCallbackListener : Component
{
    public WinStreakChestHelper ChestHelper { get; set; } = null!;

    [DesignerCallable]
    public void OnChestOpen() => ChestHelper.OnChestOpen();

    [DesignerCallable]
    public void OnChestReward(int rewardIndex) => ChestHelper.OnChestReward(rewardIndex);

    [DesignerCallable]
    public void OnChestClose() => ChestHelper.OnChestClose();
}
