/*
 * Checks that each treasure map is a full rectangle of limited size and that the level has a
 * breakable bottle for each map cell. Pieces of one chain form one map, while the bottles are
 * counted for all maps together.
 */
namespace Tallbrook.Board.Model.Levels;

internal sealed class TreasureMapRules() : ObstacleRules("CollectItemToUnlockComponent")
{
    /// <summary>The picture has so many cells each way.</summary>
    private const int LongestSide = 5;

    public override bool CanComeLate => false;

    public override Layer? Layer => Model.Layer.Overlay;

    public override BoardFlags RequiredFlags =>
        Static | BoardFlags.DontInitializeGraphics | BoardFlags.DisableReceiveBombDamage | BoardFlags.DisableReceiveLinkDamage;

    public override IEnumerable<string> RequiredComponents => ["SingleGoalPerChain"];

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        foreach (PlacedItem[] map in placed.GroupBy(piece => piece.Item.Chain).Select(pieces => pieces.ToArray()))
        {
            (int width, int height) = level.GetExtent(map);
            // The rectangle around the pieces must have as many cells as there are pieces. Six
            // pieces as 3 by 2 pass, but five in an L span 3 by 3, which is 9.
            if (width * height != map.Length || Math.Max(width, height) > LongestSide)
                throw map[0].Fault($"The pieces of \"{map[0].Item.Name}\" make no full rectangle of up to {LongestSide} cells each way.");
        }

        // A placed bottle in the same cell as a map piece isn't counted. A spawn without an end
        // counts as int.MaxValue, and the sum is a long so that several of them don't overflow.
        long bottles = level.Placed.Count(bottle => Breaks(bottle.Item) && placed.All(piece => piece.Slot != bottle.Slot))
            + level.Spawned.Where(bottle => Breaks(bottle.Item)).Sum(bottle => (long)(bottle.Count ?? int.MaxValue));
        if (bottles < placed.Count)
            throw placed[0].Fault($"The maps have {placed.Count} cells, but only {bottles} bottles can be broken.");
    }

    /// <summary>No match breaks a bottle of a higher level.</summary>
    private static bool Breaks(CatalogItem item) => item.HasComponent("TreasureMapBottle") && item.Level == 1;
}
