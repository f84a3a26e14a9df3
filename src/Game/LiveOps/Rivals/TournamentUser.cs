using Tallbrook.Economy;
using Tallbrook.Engine.Assets;

namespace Tallbrook.LiveOps;

/// <summary>A row of an event's leaderboard.</summary>
/// <param name="BehaviourGroupId">Of the group that moves the row; empty for the player.</param>
public record struct TournamentUser(string BehaviourGroupId, string UserName, int CurrentProgression);

/// <summary>What one rank earns.</summary>
[Designer]
public sealed class TournamentRewardSet
{
    public Reward[] Rewards { get; set; } = [];
}
