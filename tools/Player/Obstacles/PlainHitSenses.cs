/*
 * Covers two kinds of obstacle that matches are worth nothing against: one is rated by blasts
 * alone, the other by taps alone.
 */
using Tallbrook.Board.Composite;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Player;

/// <summary>Matches don't hurt it, so special pieces are worth all the more.</summary>
internal sealed class MummySense : ObstacleSense<MummyObstacle>
{
    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) => 0;

    /// <summary>
    /// Each cell hit on a wanted item counts 2 * 2 = 4, where the plain rating counts 1.
    /// </summary>
    public override double RateBlast(GameSession session, Item item, IReadOnlyList<int> cells) => 2 * Hit * base.RateBlast(session, item, cells);
}

internal sealed class SelfConverterSense : ObstacleSense<SelfConverter>
{
    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) => 0;

    public override double RateBlast(GameSession session, Item item, IReadOnlyList<int> cells) => 0;

    /// <summary>
    /// Null where the slot's flags forbid the tap; otherwise 8 for a wanted item and 4 for another,
    /// which is still worth tapping.
    /// </summary>
    public override double? RateTap(GameSession session, Item item) =>
        session.BoardManager.AnyFlags(item.Address.Slot, BoardFlags.DisableDefaultAction) ? null : IsWanted(session, item) ? 4 * Hit : 2 * Hit;
}
