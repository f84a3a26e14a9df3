namespace Tallbrook.Board.Model.Levels;

/// <summary>A level with its items looked up, for the rules that it has to keep.</summary>
internal sealed class LevelContent
{
    /// <exception cref="LevelFaultException">The level has an unknown item.</exception>
    public LevelContent(LevelV2 level, ItemCatalog items)
    {
        Level = level;
        Items = items;
        Placed = [.. Entries.Where(entry => !entry.IsGroup).Select(entry => new PlacedItem(Find(entry.Id, entry), entry))];
        WeightedItem[] drawn = [.. Groups.SelectMany(group => group.Items)];
        Colors = [.. drawn.Select(item => Find(item.ItemId, item)).Where(item => item.IsColor).Select(item => item.Chain)];
        Spawned =
        [
            .. from spawn in level.Spawns ?? []
               from step in spawn.Queue ?? []
               where step.Tile is { IsGroup: false, IsEnabled: true }
               select new SpawnedItem(Find(step.Tile.Id, step), step.Count > 0 ? step.Count : null, step),
            .. from item in drawn
               where !Find(item.ItemId, item).IsColor
               select new SpawnedItem(Find(item.ItemId, item), null, item),
        ];
    }

    public LevelV2 Level { get; }

    public ItemCatalog Items { get; }

    public IReadOnlyList<LevelItemEntry> Entries => Level.Items ?? [];

    public IReadOnlyList<TileGroup> Groups => Level.TileGroups ?? [];

    public IReadOnlyList<LevelGoalV2> Goals => Level.Goals ?? [];

    /// <summary>What stands on the board at the start; random colours aren't among it.</summary>
    public IReadOnlyList<PlacedItem> Placed { get; }

    /// <summary>What falls into the board, besides random colours.</summary>
    public IReadOnlyList<SpawnedItem> Spawned { get; }

    /// <summary>The chains of the random colours.</summary>
    public HashSet<CatalogChain> Colors { get; }

    /// <summary>The cells that begin with a colour and nothing that holds it.</summary>
    public int PlainCellCount => Entries.Count(entry =>
        (entry.IsGroup || Items.Find((ItemTemplateId)entry.Id)!.IsColor) && !Placed.Any(other => other.Item.DisablesLink && Covers(other, entry.Slot)));

    public IEnumerable<PlacedItem> With(string component) => Placed.Where(placed => placed.Item.HasComponent(component));

    /// <summary>Whether the level itself asks for the chain.</summary>
    public bool ListsGoal(ChainId chain) => Level.AsksFor(chain);

    /// <summary>The smallest rectangle around the items' lower left cells.</summary>
    public (int Width, int Height) GetExtent(IReadOnlyCollection<PlacedItem> group) => (
        group.Max(placed => placed.Slot % Level.Width) - group.Min(placed => placed.Slot % Level.Width) + 1,
        group.Max(placed => placed.Slot / Level.Width) - group.Min(placed => placed.Slot / Level.Width) + 1);

    /// <summary>The cell as "3,2", counted from the lower left 0,0.</summary>
    public string Describe(int slot) => $"{slot % Level.Width},{slot / Level.Width}";

    private bool Covers(PlacedItem placed, int slot) =>
        (uint)((slot % Level.Width) - (placed.Slot % Level.Width)) < placed.Item.Width
        && (uint)((slot / Level.Width) - (placed.Slot / Level.Width)) < placed.Item.Height;

    private CatalogItem Find(ItemTemplateId id, object part) => Items.Find(id) ?? throw new LevelFaultException($"There is no item {id.Value}.", part);
}
