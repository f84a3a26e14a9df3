using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.PowerUps;

/// <summary>How a booster enters a level.</summary>
public abstract class PreLevelBoosterSpawnBehaviour : DataAsset
{
    /// <summary>Completes when the booster is in.</summary>
    /// <param name="order">The booster's place among those that can be chosen.</param>
    public abstract Promise Spawn(GameSession session, ItemTemplate? itemTemplate, int slot, int order, PreLevelBoosterDefinition definition);
}
