using Tallbrook.Framework.Core;
using Tallbrook.Social;

namespace Tallbrook.Screens.Events;

/// <summary>The player's row of the leaderboard has changed.</summary>
public struct UserProgressionDataChangedEvent(LeaderboardViewData newViewData) : IEvent
{
    public bool IsConsumed { get; set; }

    public LeaderboardViewData LeaderboardViewData { get; } = newViewData;
}
