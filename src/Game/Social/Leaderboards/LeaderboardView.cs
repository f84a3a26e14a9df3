using JetBrains.Annotations;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Social;

public enum LeaderboardScope
{
    Users,
    Teams,
}

public enum LeaderboardLocalization
{
    Global,
    Local,
}

/// <summary>Remembers which of a snapshot's four lists is wanted. It shows nothing; the page is <see cref="Ranking.LeaderboardView"/>.</summary>
public sealed class LeaderboardView : Component
{
    public LeaderboardScope Scope { get; private set; }

    public LeaderboardLocalization Localization { get; private set; }

    [PublicAPI]
    public void SetScope(LeaderboardScope scope) => Scope = scope;

    [PublicAPI]
    public void SetLocalization(LeaderboardLocalization localization) => Localization = localization;

    [PublicAPI]
    public void Refresh()
    {
    }
}
