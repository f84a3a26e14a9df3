using Tallbrook.Board.Composite;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Player;

/// <summary>What starts on jelly or crosses it is worth the bare cells that it reaches.</summary>
internal sealed class JellySense : ObstacleSense<Jelly>
{
    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) => Hit * RateBlast(session, item, cells);

    public override double RateBlast(GameSession session, Item item, IReadOnlyList<int> cells)
    {
        JellyObstacleController jelly = session.GetSystem<JellyObstacleController>()!;
        // Every covered cell is asked, and the first one answers for all.
        if (cells.FirstOrDefault(jelly.IsJellyCell, -1) != item.Address.Slot)
            return 0;
        return cells.Count(cell => session.BoardManager.GetSlotEnabled(cell) && !jelly.IsJellyCell(cell));
    }
}

/// <summary>Clouds take room and may hide anything, so they are worth clearing also where they are no goal.</summary>
internal sealed class RevealSense : ObstacleSense<RevealObstacle>
{
    protected override bool IsWanted(GameSession session, Item item) => true;
}

/// <summary>Its one item stands in all its cells.</summary>
internal sealed class CactusSense : ObstacleSense<Cactus>
{
    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) =>
        cells.Any(cell => IsBeside(session, item, cell)) ? 2 * Hit : 0;

    public override double RateBlast(GameSession session, Item item, IReadOnlyList<int> cells) =>
        Hit * cells.Count(cell => session.BoardManager.GetSlotItems(cell).Contains(item));

    private static bool IsBeside(GameSession session, Item item, int cell)
    {
        foreach (int near in IndexIterationUtility.GetIterator(cell, RangeParameters.Manhattan_0_1, session.Level.Width, session.Level.Height))
        {
            if (session.BoardManager.GetSlotItems(near).Contains(item))
                return true;
        }

        return false;
    }
}
