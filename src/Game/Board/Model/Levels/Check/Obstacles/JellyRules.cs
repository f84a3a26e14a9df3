/*
 * Checks that jelly has a goal, room to spread and nothing in its way. Its goal is supplied by the
 * bare cells, so CountSupply and Check share CountBareCells.
 */
namespace Tallbrook.Board.Model.Levels;

internal sealed class JellyRules() : ObstacleRules("Jelly")
{
    private const string NotMovable = "NotMovable";

    public override bool CanComeLate => false;

    public override Layer? Layer => Model.Layer.Background;

    public override BoardFlags RequiredFlags => BoardFlags.Jelly | BoardFlags.DontInitializeGraphics;

    public override BoardFlags ForbiddenFlags => Holding;

    /// <summary>The goal counts the cells that it has yet to cover.</summary>
    public override int? CountSupply(LevelContent level, CatalogItem item, ChainId goal) => item.Chain.Id == goal ? CountBareCells(level) : null;

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        ChainId chain = placed[0].Item.Chain.Id;
        if (!level.ListsGoal(chain))
            throw placed[0].Fault("A level with jelly needs its goal.");
        // These are names of chains, which is why they are compared with Chain.Name below.
        string[] covers = [.. level.Items.GetNamesInSetting("JellyObstacleController", "m_obstacleChainsToPlaceUnder")];
        foreach (LevelItem other in level.Placed.Concat<LevelItem>(level.Spawned))
        {
            CatalogItem item = other.Item;
            // A NotMovable item is judged by its layer alone. Any other obstacle must have its
            // chain in the setting, and items that are no obstacles pass. Spawned items are tested
            // too, since they can come to lie where jelly has to spread.
            bool isInTheWay = item.HasComponent(NotMovable)
                ? item.Layer != Model.Layer.Foreground
                : item.Flags.HasFlag(BoardFlags.Obstacle) && !covers.Contains(item.Chain.Name);
            if (isInTheWay)
                throw other.Fault($"Jelly can't spread under \"{item.Name}\".");
        }

        if (CountBareCells(level) < 1)
            throw placed[0].Fault("The jelly has nowhere to spread.");
    }

    private int CountBareCells(LevelContent level)
    {
        int cellCount = level.Level.Shape!.Count(shape => shape == LevelShapeEntry.Enabled);
        // A cell with both jelly and a NotMovable item is taken off once. With 81 enabled cells, 6
        // of jelly and 4 of the others, one of them shared, 81 - 9 = 72 are left.
        return cellCount - level.With(Component).Concat(level.With(NotMovable)).DistinctBy(other => other.Slot).Count();
    }
}
