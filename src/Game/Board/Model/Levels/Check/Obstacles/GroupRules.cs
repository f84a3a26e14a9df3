/*
 * Checks obstacles that are set up as groups at the start, where the items of one chain form one
 * group. The base class refuses late arrivals and asks for the flags of a fixed obstacle, and the
 * deriving classes add layers, flags or a check of the level. Conveyors and cacti test the shape
 * of each group that GetGroups returns, covers must share a single chain, and composite boxes look
 * at the item that they refer to.
 */
using System.Text.Json;

namespace Tallbrook.Board.Model.Levels;

/// <summary>For the kinds whose systems make groups of the items that stand on the board at the start.</summary>
internal abstract class GroupRules(string component) : ObstacleRules(component)
{
    public override bool CanComeLate => false;

    public override BoardFlags RequiredFlags => Static;

    /// <summary>
    /// Groups by chain and not by position, so two separate belts of one chain come back as one
    /// group and fail the conveyor's check.
    /// </summary>
    protected static IEnumerable<PlacedItem[]> GetGroups(IReadOnlyList<PlacedItem> placed) =>
        placed.GroupBy(item => item.Item.Chain).Select(items => items.ToArray());
}

internal sealed class HoneyRules() : GroupRules("Honey")
{
    /// <summary>
    /// An override replaces the base value, so Static has to be repeated here.
    /// </summary>
    public override BoardFlags RequiredFlags => Static | BoardFlags.DontInitializeGraphics;
}

internal sealed class RevealRules() : GroupRules("RevealObstacle")
{
    /// <summary>Nothing else takes the blasts that hit it.</summary>
    public override BoardFlags ForbiddenFlags => BoardFlags.DisableBombDamageDestroy;

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        // Comparing with the first cover is enough, since one that differs from it already makes a
        // second chain.
        if (placed.FirstOrDefault(cover => cover.Item.Chain != placed[0].Item.Chain) is { } stranger)
            throw stranger.Fault($"\"{stranger.Item.Name}\" isn't of the chain of the other covers.");
    }
}

internal sealed class LockRules() : GroupRules("LockObstacle")
{
    /// <summary>That of its plate and its placeholder.</summary>
    public override Layer? Layer => Model.Layer.Foreground;
}

internal sealed class CollectiveRules() : GroupRules("CollectiveObstacle")
{
    /// <summary>That of its placeholder.</summary>
    public override Layer? Layer => Model.Layer.Default;
}

internal sealed class CompositeItemRules() : GroupRules("CompositeItem")
{
    public override BoardFlags RequiredFlags => Static | BoardFlags.DontInitializeGraphics;

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        foreach (PlacedItem box in placed.DistinctBy(box => box.Item))
        {
            // A second bear would appear in each cell that is hit.
            CatalogItem? piece = level.Items.FindNamedItem(box.Item, Component, "m_referenceItemTemplateId");
            // A box that names no item passes, as there is no piece to test.
            if (piece is not null && !piece.Flags.HasFlag(BoardFlags.DontInitializeGraphics))
                throw box.Fault($"\"{piece.Name}\" needs the flags {BoardFlags.DontInitializeGraphics}.");
        }
    }
}

internal sealed class ConveyorRules() : GroupRules("ConveyorObstacle")
{
    public override Layer? Layer => Model.Layer.Foreground;

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        int width = level.Level.Width;
        foreach (PlacedItem[] belt in GetGroups(placed))
        {
            List<PlacedItem> reached = [belt[0]];
            // The list grows while the loop walks it, which spreads from the first cell to each
            // cell connected with it. Except leaves out the cells already reached, so the loop
            // ends.
            for (int i = 0; i < reached.Count; i++)
                reached.AddRange([.. GetNeighbours(belt, reached[i]).Except(reached)]);
            // Fewer cells reached than the belt has means that it is in parts, and a third
            // neighbour means a branch. A closed ring passes, since each of its cells has two
            // neighbours.
            if (reached.Count < belt.Length || belt.Any(cell => GetNeighbours(belt, cell).Count() > 2))
                throw belt[0].Fault($"The cells of \"{belt[0].Item.Name}\" make no single belt without branches.");
        }

        // Columns and rows are compared apart so that the end of one row doesn't touch the start
        // of the next. With a width of 9, slots 8 and 9 are 8 columns and 1 row apart, which gives
        // 9 and not 1.
        IEnumerable<PlacedItem> GetNeighbours(PlacedItem[] belt, PlacedItem cell) =>
            belt.Where(other => Math.Abs((other.Slot % width) - (cell.Slot % width)) + Math.Abs((other.Slot / width) - (cell.Slot / width)) == 1);
    }
}

internal sealed class CactusRules() : GroupRules("Cactus")
{
    public override BoardFlags RequiredFlags => Static | BoardFlags.DontInitializeGraphics;

    public override IEnumerable<string> RequiredComponents => ["SingleGoalPerChain", "MultiLevelProppellerPriority"];

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        foreach (PlacedItem[] cactus in GetGroups(placed))
        {
            JsonElement component = cactus[0].Item.FindComponent(Component)!.Value;
            // A cactus without a Direction, or with any value but Up or Down, is taken to lie in a
            // row.
            bool isUpright = component.TryGetProperty("Direction", out JsonElement direction) && direction.GetString() is "Up" or "Down";
            // The extent must be one cell by as many as the group has. With a width of 9, slots 4,
            // 13 and 22 give (1, 3), an upright cactus of three.
            if (cactus.Length < 2 || level.GetExtent(cactus) != (isUpright ? (1, cactus.Length) : (cactus.Length, 1)))
                throw cactus[0].Fault($"The cells of \"{cactus[0].Item.Name}\" make no {(isUpright ? "column" : "row")} of two or more.");
        }
    }
}
