/*
 * Holds the daily rewards and, on loading, gives each entry its place in the list; the claimed
 * flag is saved under that number, so reordering the list hands saved flags to other rewards.
 */
using JetBrains.Annotations;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Economy;

public sealed class DailyRewardCollection : DataAsset
{
    /// <summary>In the order of the days.</summary>
    [Designer]
    public DailyRewardEntry[] Rewards { get; set; } = [];

    public void Initialize()
    {
        foreach ((int index, DailyRewardEntry entry) in Rewards.Index())
            entry.RewardIndex = index;
    }

    /// <summary>
    /// Skips entries already claimed, and leaves the manager's date and day index alone.
    /// </summary>
    public void ClaimAll() => Array.ForEach(Rewards, entry => entry.Claim());

    public void ResetAll() => Array.ForEach(Rewards, entry => entry.ResetState());

    [PublicAPI]
    public void ClaimAndResetAll()
    {
        ClaimAll();
        ResetAll();
    }

    protected override void OnLoaded() => Initialize();
}
