/*
 * Sets the rules of items collected at the bottom, of spawners and of mushroom throwers. Spawners
 * and throwers name the items they create, so that ObstacleLevelCheck can check those too, and
 * both need enough plain cells on the board. What is collected at the bottom must be able to fall
 * and begin above the lowest row.
 */
using Tallbrook.Board.Model;

namespace Tallbrook.ContentBuilder.Levels;

internal sealed class ReachBottomRules() : ObstacleRules("ReachBottomDestroy")
{
    public override Layer? Layer => Board.Model.Layer.Default;

    public override BoardFlags ForbiddenFlags => BoardFlags.DisableSelfFall;

    public override void Check(LevelDraft level, IReadOnlyList<PlacedItem> placed)
    {
        // Slots count from the lower left, row by row: on a board 9 wide, slot 8 is still in the
        // lowest row and slot 9 is above it.
        if (placed.FirstOrDefault(bird => bird.Slot < level.Level.Width) is { } grounded)
            throw grounded.Row.Fault($"\"{grounded.Item.Name}\" is collected when it lands, so it can't begin in the lowest row.");
    }
}

internal sealed class ItemSpawnRules() : ObstacleRules("ItemSpawn")
{
    public override BoardFlags RequiredFlags => Static;

    public override IEnumerable<string> RequiredComponents => ["AdditionalGoal"];

    public override IEnumerable<CatalogItem> GetCreatedItems(CatalogItem item, ItemCatalog items) =>
        items.FindNamedItem(item, Component, "TargetChain") is { } released ? [released] : [];

    public override void Check(LevelDraft level, IReadOnlyList<PlacedItem> placed)
    {
        // The counts of all placed spawners add up: two that release 3 each need 6 plain cells.
        if (placed.Sum(spawner => spawner.Item.ReadNumber(Component, "Count")) > level.PlainCellCount)
            throw placed[0].Row.Fault($"The board has too few plain cells for what \"{placed[0].Item.Name}\" releases.");
    }
}

internal sealed class MushroomThrowerRules() : ObstacleRules("MushroomThrowerObstacle")
{
    private const int VolleySize = 3;

    public override Layer? Layer => Board.Model.Layer.Foreground;

    public override BoardFlags RequiredFlags => Static;

    public override IEnumerable<CatalogItem> GetCreatedItems(CatalogItem item, ItemCatalog items) =>
        items.FindNamedItem(item, Component, "TemplateId") is { } thrown ? [thrown] : [];

    public override bool Supplies(CatalogItem item, ChainId goal, ItemCatalog items) => GetCreatedItems(item, items).Any(thrown => thrown.Chain.Id == goal);

    public override void Check(LevelDraft level, IReadOnlyList<PlacedItem> placed)
    {
        // A thrower whose TemplateId leads to no item creates nothing, so it is refused here as
        // well.
        if (placed.FirstOrDefault(thrower => !GetCreatedItems(thrower.Item, level.Items).Any(thrown => level.ListsGoal(thrown.Chain.Id))) is { } idle)
            throw idle.Row.Fault($"\"{idle.Item.Name}\" needs a goal of what it throws.");
        // Throwers don't add up here: five of them still need only 3 plain cells.
        if (level.PlainCellCount < VolleySize)
            throw placed[0].Row.Fault($"\"{placed[0].Item.Name}\" needs {VolleySize} plain cells to throw at.");
    }
}
