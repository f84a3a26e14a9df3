using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Analytics;

/// <summary>Measures a play of a level. So far it only tells one play from another.</summary>
public sealed class AnalyticsObserver : GameSystem<AnalyticsObserver>
{
    /// <summary>The same for everything that is reported about this play.</summary>
    public string GameGuid { get; private set; } = "";

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        GameGuid = Guid.NewGuid().ToString();
    }
}
