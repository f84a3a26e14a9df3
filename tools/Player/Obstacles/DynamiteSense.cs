/*
 * Rates a match by whether its chain is among those listed for the item's slot, and a blast by
 * whether it touches the item at all.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Player;

/// <summary>Only the colours of the pieces that are left hurt it.</summary>
internal sealed class DynamiteSense : ObstacleSense<DynamiteObstacle>
{
    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) =>
        session.GetSystem<DynamiteObstacleComponentManager>()!.GetContent(item.Address.Slot, out DynamiteObstacleComponentManager.ItemContent? content)
        && content.Chains.Contains(chain)
            ? 2 * base.RateMatch(session, item, cells, chain)
            : 0;

    /// <summary>
    /// A flat 4 however many cells are hit, since the base rating grows with each cell.
    /// </summary>
    public override double RateBlast(GameSession session, Item item, IReadOnlyList<int> cells) => base.RateBlast(session, item, cells) > 0 ? 2 * Hit : 0;
}
