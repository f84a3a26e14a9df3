using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Player;

/// <summary>Nothing hurts it, and the more of a match it hides, the sooner that match is overlooked.</summary>
internal sealed class IvySense : ObstacleSense<Ivy>
{
    private const double HiddenCell = -1;

    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) =>
        cells.Contains(item.Address.Slot) ? HiddenCell : 0;

    public override double RateBlast(GameSession session, Item item, IReadOnlyList<int> cells) => 0;
}
