using Tallbrook.Engine.Assets;

namespace Tallbrook.LiveOps;

/// <summary>The definition of a league.</summary>
[Designer]
public sealed class CaptainsLeagueEvent : DataAsset
{
    public UserBehaviourCollection UserBehaviourCollection { get; set; } = null!;

    /// <summary>For the ranks from the first on; the others earn nothing.</summary>
    public TournamentRewardSet[] EndRewards { get; set; } = [];

    public int DurationInHours { get; set; } = 24;
}
