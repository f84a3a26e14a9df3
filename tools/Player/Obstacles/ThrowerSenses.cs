using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Player;

/// <summary>Nothing hurts it; each cell that is cleared below it is a step.</summary>
internal sealed class ReachBottomSense : ObstacleSense<ReachBottomDestroy>
{
    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) => RateBlast(session, item, cells);

    public override double RateBlast(GameSession session, Item item, IReadOnlyList<int> cells) =>
        Hit * cells.Count(cell => cell < item.Address.Slot && (item.Address.Slot - cell) % session.Level.Width == 0);
}

/// <summary>It is no goal itself, but holds one.</summary>
internal sealed class ItemSpawnSense : ObstacleSense<ItemSpawn>
{
    protected override bool IsWanted(GameSession session, Item item) => true;
}

/// <summary>Worth hitting until it closes.</summary>
internal sealed class MushroomThrowerSense : ObstacleSense<MushroomThrowerObstacle>
{
    protected override bool IsWanted(GameSession session, Item item) => !item.Flags.ContainsAny(BoardFlags.DisableBombDamageDestroy);
}
