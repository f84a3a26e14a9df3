using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>A level while it is compiled, with the lines that its items come from.</summary>
internal sealed class LevelDraft(LevelV2 level, LevelText text, ItemCatalog items)
{
    public LevelV2 Level => level;

    public LevelText Text => text;

    public ItemCatalog Items => items;

    /// <summary>What the maps name; random colours aren't among it.</summary>
    public List<PlacedItem> Placed { get; } = [];

    public List<SpawnedItem> Spawned { get; } = [];

    /// <summary>Of the goals that lines name, and of those that obstacles bring along.</summary>
    public List<ChainId> GoalChains { get; } = [];

    /// <summary>The cells that begin with a colour and nothing that holds it.</summary>
    public int PlainCellCount => level.Items!.Count(entry =>
        (entry.IsGroup || items.Find((ItemTemplateId)entry.Id)!.IsColor) && !Placed.Any(other => other.Item.DisablesLink && Covers(other, entry.Slot)));

    public IEnumerable<PlacedItem> With(string component) => Placed.Where(placed => placed.Item.HasComponent(component));

    /// <summary>Whether a "goal" line asks for the chain.</summary>
    public bool ListsGoal(ChainId chain) => level.Goals!.Exists(goal => goal.ChainId == chain && goal.Count > 0);

    /// <summary>The smallest rectangle around the items' lower left cells.</summary>
    public (int Width, int Height) GetExtent(IReadOnlyCollection<PlacedItem> group) => (
        group.Max(placed => placed.Slot % level.Width) - group.Min(placed => placed.Slot % level.Width) + 1,
        group.Max(placed => placed.Slot / level.Width) - group.Min(placed => placed.Slot / level.Width) + 1);

    private bool Covers(PlacedItem placed, int slot) =>
        (uint)((slot % level.Width) - (placed.Slot % level.Width)) < placed.Item.Width
        && (uint)((slot / level.Width) - (placed.Slot / level.Width)) < placed.Item.Height;
}

/// <param name="Slot">The item's lower left cell.</param>
internal sealed record PlacedItem(CatalogItem Item, int Slot, LevelLine Row);

/// <param name="Count">In all columns together; null for no end or for an item that is left to chance.</param>
internal sealed record SpawnedItem(CatalogItem Item, int? Count, LevelLine Line);
