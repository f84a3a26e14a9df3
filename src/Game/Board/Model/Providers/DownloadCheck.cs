/*
 * Tests a parsed manifest or level against the id it was asked for by, and throws
 * InvalidDataException at the first fault. A level's checks build on each other: size first, then
 * the lists that must have one entry for each slot, then the groups, items, spawns and goals that
 * refer to known ids. Demand does the throwing, and IsKnown decides whether an id refers to
 * something, with the item database as its source.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Loop;

namespace Tallbrook.Board.Model.Providers;

/// <summary>Refuses what can be read but not played. The build sees to that for the game's own levels, but not for downloads.</summary>
internal static class DownloadCheck
{
    private const int LongestSide = 15;

    private static ItemDatabase Items => EngineHost.Current.Assets.Get<ItemDatabase>("items/board");

    /// <exception cref="InvalidDataException">It is unfit.</exception>
    public static Manifest Checked(Manifest manifest, string id)
    {
        Demand(manifest.Id == id, "It bears another id.");
        Demand(manifest.EntryCount > 0, "It has no levels.");
        Demand(manifest.Entries.TrueForAll(static entry => LevelDatabaseUtility.IsPlainName(entry.LevelId)), "One of its levels has no plain id.");
        return manifest;
    }

    /// <inheritdoc cref="Checked(Manifest, string)"/>
    public static LevelV2 Checked(LevelV2 level, string id)
    {
        Demand(level.Id == id, "It bears another id.");
        Demand(level is { Width: > 0 and <= LongestSide, Height: > 0 and <= LongestSide }, $"Its size is {level.Width} by {level.Height}.");
        // A missing shape gives a null count, which equals no number and so fails here. The lines
        // below may therefore use Shape without asking again.
        Demand(level.Shape?.Count == level.SlotCount && level.Shape.TrueForAll(Enum.IsDefined), "Its shape doesn't fit its size.");
        Demand(level.Shape.Contains(LevelShapeEntry.Enabled) && level.Moves > 0, "It has no slots or no moves.");
        Demand(level.Spawns?.Count == level.SlotCount, "Its spawns don't fit its size.");
        // Passing false means that the entries of a group are looked up as item templates, not as
        // places in the tile groups.
        foreach (TileGroup group in level.TileGroups ?? [])
            Demand(group?.Items is { Length: > 0 } items && items.All(item => IsKnown(level, false, item.ItemId)), "A group has unknown items or none.");
        // The cast turns a negative slot into a huge number, -1 into 4294967295, so one comparison
        // covers both ends of the board.
        foreach (LevelItemEntry item in level.Items ?? [])
            Demand((uint)item.Slot < level.SlotCount && IsKnown(level, item.IsGroup, item.Id), $"The item at {item.Slot} is unknown or off the board.");
        // A tile with a negative id spawns no item and needs no lookup. A slot without a queue
        // adds nothing to the list.
        foreach (Tile tile in level.Spawns.SelectMany(static spawn => spawn.Queue ?? []).Select(static spawn => spawn.Tile))
            Demand(!tile.IsEnabled || IsKnown(level, tile.IsGroup, tile.Id), $"It spawns the unknown item {tile.Id}.");
        foreach (LevelGoalV2 goal in level.Goals ?? [])
            Demand(HasOwnItems(level) || Items.TryGetItemChain(goal.ChainId, out _), $"It asks for the unknown chain {goal.ChainId}.");
        return level;
    }

    /// <summary>Their ids exist only once the level is played.</summary>
    private static bool HasOwnItems(LevelV2 level) => level.ItemOverrides is { Count: > 0 };

    /// <summary>
    /// With three groups, the ids 0 to 2 pass; without a list of groups the comparison is false. If
    /// the level overrides items, each item id passes, since it can't be looked up yet.
    /// </summary>
    private static bool IsKnown(LevelV2 level, bool isGroup, int id) =>
        isGroup ? (uint)id < level.TileGroups?.Count : HasOwnItems(level) || Items.TryGetItemTemplate(id, out _);

    /// <summary>
    /// The attribute tells the compiler that the condition holds after the call, which is what lets
    /// callers use values tested for null in it.
    /// </summary>
    private static void Demand([DoesNotReturnIf(false)] bool condition, string fault)
    {
        if (!condition)
            throw new InvalidDataException(fault);
    }
}
