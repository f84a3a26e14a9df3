namespace Tallbrook.Social;

/// <summary>One row of a leaderboard.</summary>
/// <param name="Progression">Points in the captains' league.</param>
public sealed record LeaderboardViewData(string Id, string UserName, int Level, int Progression);
