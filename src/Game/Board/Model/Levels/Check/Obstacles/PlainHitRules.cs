/*
 * Holds the template rules of three kinds, of which only the self-converter creates an item and
 * checks the level.
 */
namespace Tallbrook.Board.Model.Levels;

internal sealed class DonutRules() : ObstacleRules("Donut")
{
    public override BoardFlags RequiredFlags => BoardFlags.Obstacle;
}

internal sealed class MummyRules() : ObstacleRules("MummyObstacle")
{
    public override BoardFlags RequiredFlags => Static;
}

internal sealed class SelfConverterRules() : ObstacleRules("SelfConverter")
{
    /// <summary>
    /// Returning the converted item makes ObstacleCheck test it as one that comes late, so it can't
    /// be of a kind that must stand there from the start.
    /// </summary>
    public override IEnumerable<CatalogItem> GetCreatedItems(CatalogItem item, ItemCatalog items) =>
        items.FindNamedItem(item, Component, "ConvertsTo") is { } converted ? [converted] : [];

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        if (placed.FirstOrDefault(converter => !GetCreatedItems(converter.Item, level.Items).Any()) is { } lost)
            throw lost.Fault($"\"{lost.Item.Name}\" turns into nothing.");
    }
}
