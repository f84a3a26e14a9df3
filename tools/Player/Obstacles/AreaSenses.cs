/*
 * Rates hits on four kinds of board item. ObstacleSense finds the classes by reflection, and its
 * ratings ask their IsWanted, which here replaces the base test for a goal on top of its slot.
 */
using Tallbrook.Board.Composite;
using Tallbrook.Board.Model;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Player;

/// <summary>Only what is matched on it breaks it.</summary>
internal sealed class IceSense : ObstacleSense<Ice>
{
    /// <summary>
    /// Counts the matched cells on the item itself, not those beside it: three of them give 2 * 3 =
    /// 6.
    /// </summary>
    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) => Hit * RateBlast(session, item, cells);

    protected override bool IsWanted(GameSession session, Item item) => session.WinConditionManager.IsIncompleteGoal(item.Chain);
}

internal sealed class IglooSense : ObstacleSense<Igloo>
{
    /// <summary>The sooner its ice lies, the more of it breaks by the way.</summary>
    public override double RateMatch(GameSession session, Item item, IReadOnlyList<int> cells, int chain) => 3 * base.RateMatch(session, item, cells, chain);

    protected override bool IsWanted(GameSession session, Item item) => true;
}

internal sealed class TreasureMapSense : ObstacleSense<CollectItemToUnlockComponent>
{
    /// <summary>
    /// Makes both inherited ratings 0, where an obstacle that no class knows would get the plain
    /// ones.
    /// </summary>
    protected override bool IsWanted(GameSession session, Item item) => false;
}

internal sealed class BottleSense : ObstacleSense<TreasureMapBottle>
{
    protected override bool IsWanted(GameSession session, Item item) => session.GetSystem<TreasureMapController>()!.WaitingCellCount > 0;
}
