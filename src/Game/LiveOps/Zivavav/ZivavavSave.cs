using Tallbrook.Economy;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>What the collecting event keeps in the save.</summary>
public static class ZivavavSave
{
    public static BoolVariable StartPopupShown => Variable.Get<BoolVariable>("Bool_ZivavavStartPopupShown");

    /// <summary>What the player has been shown and paid for.</summary>
    public static IntVariable Progress => Variable.Get<IntVariable>("Int_ZivavavProgress");

    /// <summary>The same with what won levels and the running one have added since.</summary>
    public static IntVariable ProgressInGame => Variable.Get<IntVariable>("Int_ZivavavProgress_InGame");

    /// <summary>Counts into <see cref="ProgressInGame"/>.</summary>
    public static LevelCount InLevel => new(ProgressInGame, "zivavav_progress_before_level");

    /// <summary>Rewards of finished steps that the reward popup hasn't taken over yet.</summary>
    public static PendingRewards Owed => new("zivavav_owed_rewards");
}
