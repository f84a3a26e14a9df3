namespace Tallbrook.Board.Model.Levels;

/// <summary>An item in a level.</summary>
/// <param name="Part">The entry of the level that brings it.</param>
internal abstract record LevelItem(CatalogItem Item, object Part)
{
    public LevelFaultException Fault(string message) => new(message, Part);
}

internal sealed record PlacedItem(CatalogItem Item, LevelItemEntry Entry) : LevelItem(Item, Entry)
{
    /// <summary>The item's lower left cell.</summary>
    public int Slot => Entry.Slot;
}

/// <param name="Count">Null for no end or for an item that is left to chance.</param>
internal sealed record SpawnedItem(CatalogItem Item, int? Count, object Part) : LevelItem(Item, Part);
