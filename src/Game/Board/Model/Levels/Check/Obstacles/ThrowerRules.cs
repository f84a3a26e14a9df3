/*
 * Checks items that leave at the bottom and obstacles that release or throw others. Both of the
 * latter name their product in GetCreatedItems, through which ObstacleCheck tests it as a late
 * arrival, and their own checks make sure that there are enough plain cells to take it.
 */
namespace Tallbrook.Board.Model.Levels;

internal sealed class ReachBottomRules() : ObstacleRules("ReachBottomDestroy")
{
    public override Layer? Layer => Model.Layer.Default;

    public override BoardFlags RequiredFlags => BoardFlags.DisableBombDamageDestroy;

    public override BoardFlags ForbiddenFlags => BoardFlags.DisableSelfFall;

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        if (placed.FirstOrDefault(bird => IsAtBottom(level.Level, bird.Slot)) is { } grounded)
            throw grounded.Fault($"\"{grounded.Item.Name}\" is collected when it lands, so it can't begin at the bottom.");
    }

    private static bool IsAtBottom(LevelV2 level, int slot)
    {
        (int row, int column) = Math.DivRem(slot, level.Width);
        // Row 0 is the bottom. Higher up, the cell counts as bottom if the three below it,
        // straight and diagonal, are disabled or off the board. With a width of 9, slot 9 is in
        // column 0 of row 1, so only cells 0 and 1 are looked up.
        return row == 0 || Enumerable.Range(column - 1, 3).All(
            x => x < 0 || x >= level.Width || level.Shape![x + ((row - 1) * level.Width)] == LevelShapeEntry.Disabled);
    }
}

internal sealed class ItemSpawnRules() : ObstacleRules("ItemSpawn")
{
    public override bool CanComeLate => false;

    public override BoardFlags RequiredFlags => Static;

    public override IEnumerable<string> RequiredComponents => ["AdditionalGoal"];

    public override IEnumerable<CatalogItem> GetCreatedItems(CatalogItem item, ItemCatalog items) =>
        items.FindNamedItem(item, Component, "TargetChain") is { } released ? [released] : [];

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        // Nothing lands under ivy.
        if (placed.Sum(spawner => spawner.Item.ReadNumber(Component, "Count")) > level.PlainCellCount - level.With("Ivy").Count())
            throw placed[0].Fault($"The board has too few plain cells for what \"{placed[0].Item.Name}\" releases.");
    }
}

internal sealed class MushroomThrowerRules() : ObstacleRules("MushroomThrowerObstacle")
{
    private const int VolleySize = 3;

    public override Layer? Layer => Model.Layer.Foreground;

    public override BoardFlags RequiredFlags => Static;

    public override IEnumerable<CatalogItem> GetCreatedItems(CatalogItem item, ItemCatalog items) =>
        items.FindNamedItem(item, Component, "TemplateId") is { } thrown ? [thrown] : [];

    /// <summary>
    /// Throwing never runs out, so the goal of what is thrown counts as endless. Null for other
    /// goals lets ObstacleCheck ask the item's other kinds.
    /// </summary>
    public override int? CountSupply(LevelContent level, CatalogItem item, ChainId goal) =>
        GetCreatedItems(item, level.Items).Any(thrown => thrown.Chain.Id == goal) ? GoalCheck.Endless : null;

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        // This also catches a thrower whose TemplateId leads to no item, because Any is false for
        // an empty list.
        if (placed.FirstOrDefault(thrower => !GetCreatedItems(thrower.Item, level.Items).Any(thrown => level.ListsGoal(thrown.Chain.Id))) is { } idle)
            throw idle.Fault($"\"{idle.Item.Name}\" needs a goal of what it throws.");
        // The cells are compared with one volley, however many throwers are placed.
        if (level.PlainCellCount < VolleySize)
            throw placed[0].Fault($"\"{placed[0].Item.Name}\" needs {VolleySize} plain cells to throw at.");
    }
}
