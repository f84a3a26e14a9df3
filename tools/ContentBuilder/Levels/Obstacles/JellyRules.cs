/*
 * Checks that jelly has a goal, that no placed or spawned item stops it from spreading, and that a
 * bare cell is left, before it sets the goal's count.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

internal sealed class JellyRules() : ObstacleRules("Jelly")
{
    private const string NotMovable = "NotMovable";

    public override bool CanComeLate => false;

    public override Layer? Layer => Board.Model.Layer.Background;

    public override BoardFlags RequiredFlags => BoardFlags.Jelly | BoardFlags.DontInitializeGraphics;

    public override BoardFlags ForbiddenFlags => Holding;

    /// <summary>Also gives the goal its count, which is that of the bare cells whatever the text says.</summary>
    public override void Check(LevelDraft level, IReadOnlyList<PlacedItem> placed)
    {
        ChainId chain = placed[0].Item.Chain.Id;
        if (!level.ListsGoal(chain))
            throw placed[0].Row.Fault("A level with jelly needs its goal.");
        string[] covers = [.. level.Items.GetNamesInSetting("JellyObstacleController", "m_obstacleChainsToPlaceUnder")];
        foreach ((CatalogItem item, LevelLine line) in level.Placed.Select(other => (other.Item, other.Row)).Concat(level.Spawned.Select(other => (other.Item, other.Line))))
        {
            // An item with NotMovable passes only on the foreground, whatever the controller's
            // list says. Any other item passes unless it is an obstacle whose chain isn't in the
            // list.
            if (item.HasComponent(NotMovable) ? item.Layer != Board.Model.Layer.Foreground : item.Flags.HasFlag(BoardFlags.Obstacle) && !covers.Contains(item.Chain.Name))
                throw line.Fault($"Jelly can't spread under \"{item.Name}\".");
        }

        // A slot with both jelly and a NotMovable item is subtracted once: 81 enabled cells, 4
        // slots with jelly and 6 with NotMovable items, one of them shared, leave 81 - 9 = 72.
        int bare = level.Level.Shape!.Count(shape => shape == LevelShapeEntry.Enabled) - placed.Concat(level.With(NotMovable)).DistinctBy(other => other.Slot).Count();
        if (bare < 1)
            throw placed[0].Row.Fault("The jelly has nowhere to spread.");
        // This relies on the goal check above, as FindIndex gives -1 for a missing goal.
        int index = level.Level.Goals!.FindIndex(goal => goal.ChainId == chain);
        level.Level.Goals[index] = level.Level.Goals[index] with { Count = bare };
    }
}
