using Tallbrook.Framework.Core;

namespace Tallbrook.Social.Ranking;

/// <summary>The player's row of the leaderboard has changed.</summary>
public struct UserProgressionDataChangedEvent(LeaderboardViewData newViewData) : IEvent
{
    public bool IsConsumed { get; set; }

    public LeaderboardViewData LeaderboardViewData { get; } = newViewData;
}
