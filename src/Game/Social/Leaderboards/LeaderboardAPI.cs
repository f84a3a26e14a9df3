using Tallbrook.Framework.Async;
using Tallbrook.Platform;

namespace Tallbrook.Social;

public sealed class LeaderboardAPI : SocialAPI
{
    public const string GET_ALL_LEADERBOARDS = "get_all_leaderboards";

    /// <summary>The answer has no value if nothing has changed since that stamp.</summary>
    public static Promise<FunctionResponse<LeaderboardsSnapshot>> GetAllLeaderboardsAsync(long lastKnownTimestamp, string country) =>
        Ask<LeaderboardsSnapshot>(GET_ALL_LEADERBOARDS, BuildInput(("last_known_timestamp", lastKnownTimestamp), ("country", country)), 30_000);
}
