/*
 * Checks that each jewel a lollipop box may choose has its colour among those the level draws.
 * Lollipops must also stand in squares of four, which the plain LollipopSquare kind needn't.
 */
using System.Text.Json;

namespace Tallbrook.Board.Model.Levels;

/// <summary>Boxes are set up at the start, and their jewels need colours that the level has.</summary>
internal abstract class LollipopBoxRules(string component) : ObstacleRules(component)
{
    public override bool CanComeLate => false;

    public override BoardFlags RequiredFlags => Static;

    public override IEnumerable<string> RequiredComponents => ["OverrideGoal"];

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        foreach (PlacedItem box in placed)
        {
            foreach (JsonElement choice in box.Item.FindComponent(Component)!.Value.GetProperty("SelectFrom").EnumerateArray())
            {
                CatalogItem jewel = level.Items.Find((ItemTemplateId)choice.GetProperty("ItemId").GetProperty("Value").GetInt32())!;
                // Each choice has to pass, not just one, because a jewel without its colour could
                // still be selected.
                if (!level.Colors.Any(color => color.Id == jewel.ReadNumber(Component, "TargetChain")))
                    throw box.Fault($"No colour of the level takes \"{jewel.Name}\".");
            }
        }
    }
}

internal sealed class LollipopSquareRules() : LollipopBoxRules("LollipopSquare");

internal sealed class LollipopRules() : LollipopBoxRules("Lollipop")
{
    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        base.Check(level, placed);
        int width = level.Level.Width;
        HashSet<int> loose = [.. placed.Select(lollipop => lollipop.Slot)];
        // The filter runs as the loop advances, so lollipops that an earlier square took are
        // skipped. The first one left is treated as the lower left cell, so that cell has to come
        // before the other three in the level's entries.
        foreach (PlacedItem lollipop in placed.Where(lollipop => loose.Contains(lollipop.Slot)))
        {
            int slot = lollipop.Slot;
            // The last column is refused first, as slot + 1 would wrap into the next row. With a
            // width of 9, slot 10 takes 10, 11, 19 and 20 out of the set, and a missing one makes
            // Remove return false.
            if (slot % width == width - 1 || !new[] { slot, slot + 1, slot + width, slot + width + 1 }.All(loose.Remove))
                throw lollipop.Fault($"The lollipop at {level.Describe(slot)} is in no square of four.");
        }
    }
}
