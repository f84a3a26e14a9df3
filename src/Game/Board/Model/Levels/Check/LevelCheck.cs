/*
 * Checks a level rule by rule and throws a LevelFaultException at the first one broken; returning
 * normally means that it passed. The board and its numbers come first, on the bare level, because
 * later steps divide by its width and index its cells. Then the level's own items join the
 * catalog, and the checks of room, goals, obstacles and start work on that combined content.
 */
using System.Diagnostics.CodeAnalysis;
using Tallbrook.Economy;

namespace Tallbrook.Board.Model.Levels;

/// <summary>
/// Refuses levels that can't be played. The build asks it about the levels of the game, and the game about those that come from
/// outside, which may be anything.
/// </summary>
internal static class LevelCheck
{
    private const int LongestSide = 15;
    private const int MostOfAnything = 9999;

    /// <exception cref="LevelFaultException">A rule is broken.</exception>
    public static void Run(LevelV2 level, ItemCatalog items)
    {
        CheckBoard(level);
        CheckNumbers(level);
        CheckOverrides(level);
        // Entries may name items that the level makes for itself, which only the extended catalog
        // can find.
        LevelContent content = new(level, items.WithOwnItemsOf(level));
        CheckRoom(content);
        GoalCheck.Run(content);
        TutorialCheck.Run(level);
        ObstacleCheck.Run(content);
        StartCheck.Run(content);
    }

    private static void CheckBoard(LevelV2 level)
    {
        // The pattern also refuses a level that is null, so the lines below can use it.
        Demand(level is { Width: > 0 and <= LongestSide, Height: > 0 and <= LongestSide }, $"A board has up to {LongestSide} rows and columns.");
        // A missing list has no count to compare and is refused as well.
        Demand(level.Shape?.Count == level.SlotCount && level.Spawns?.Count == level.SlotCount, "Its cells don't fit its size.");
        Demand(level.Shape.TrueForAll(Enum.IsDefined), "It has cells of an unknown kind.");
        for (int slot = 0; slot < level.SlotCount; slot++)
        {
            // Slots run row by row from the bottom, so the cell below is one width less: at width
            // 5, slot 7 lies above slot 2. Testing the bottom row first keeps the index from going
            // negative. A pipe may lead into another pipe, as that one is checked too.
            bool isBlocked = slot < level.Width || level.Shape[slot - level.Width] == LevelShapeEntry.Disabled;
            Demand(level.Shape[slot] != LevelShapeEntry.FallThrough || !isBlocked, "The pipe has no exit.", slot);
        }
    }

    private static void CheckNumbers(LevelV2 level)
    {
        Demand(level.IdHistory is not null, "It has no id.");
        Demand(level.Moves is > 0 and <= MostOfAnything, $"It has {level.Moves} moves.");
        Demand((level.Flags & LevelFlags.DontAutoCalculateGoals) == 0, "Without its goals a level is won at once.", LevelFlags.DontAutoCalculateGoals);
        foreach (LevelRewardV2 reward in level.Rewards ?? [])
            Demand(Enum.IsDefined(reward.Type) && reward.Count is >= 0 and <= MostOfAnything, $"It pays {reward.Count} {reward.Type}.", reward);
        foreach (LevelGoalV2 goal in level.Goals ?? [])
            Demand(goal.Count is >= 0 and <= MostOfAnything, $"It asks for {goal.Count} of a kind.", goal);
        foreach (TileGroup group in level.TileGroups ?? [])
        {
            Demand(group?.Items is { Length: > 0 }, "There is nothing to draw from.");
            // A weight that is not a number fails the comparison too.
            foreach (WeightedItem item in group.Items)
                Demand(item.Weight is > 0f and <= MostOfAnything, $"Nothing can be drawn by the weight {item.Weight}.", item);
        }
    }

    private static void CheckOverrides(LevelV2 level)
    {
        foreach (OverridableSystemFieldData field in level.SystemOverrides ?? [])
        {
            try
            {
                // A null field fails here before GetValue is called, so the handler below can rely
                // on having one. The filter lets this fault pass with its own text.
                Demand(field is { Value.Length: > 0 } && field.GetValue() is not null, "A system's setting has no value.");
            }
            catch (Exception exception) when (exception is not LevelFaultException)
            {
                throw new LevelFaultException($"{field.FieldName} can't be \"{field.Value}\".");
            }
        }
    }

    /// <summary>Random colours take a cell like the colours themselves.</summary>
    private static void CheckRoom(LevelContent content)
    {
        LevelV2 level = content.Level;
        // Holds the collision layers in use in each cell. Items may share a cell as long as their
        // layers have no bit in common.
        CollisionLayer[] taken = new CollisionLayer[level.SlotCount];
        foreach (LevelItemEntry entry in content.Entries)
        {
            CatalogItem? item = entry.IsGroup ? null : content.Items.Find((ItemTemplateId)entry.Id);
            string name = item is null ? "a colour" : $"\"{item.Name}\"";
            Demand(item is not null || (uint)entry.Id < content.Groups.Count, "There is no such group.", entry);
            // The cast turns a negative slot into a huge number, so one comparison covers both
            // ends.
            Demand((uint)entry.Slot < level.SlotCount, $"There is no cell for {name}.", entry);
            // The level may have given its own copy any size.
            Demand(item is null or { Width: > 0 and <= LongestSide, Height: > 0 and <= LongestSide }, $"{name} has an impossible size.", entry);
            CollisionLayer layers = item?.CollisionLayers ?? CollisionLayer.Default;
            (int bottom, int left) = Math.DivRem(entry.Slot, level.Width);
            // An item extends right and up from its slot. At width 5, a 2 by 2 item in slot 7
            // starts at row 1, column 2 and takes slots 7, 8, 12 and 13.
            for (int y = bottom; y < bottom + (item?.Height ?? 1); y++)
            {
                for (int x = left; x < left + (item?.Width ?? 1); x++)
                {
                    // Past the right edge this number would name a cell in the next row, so x and
                    // y are tested before it is used.
                    int slot = x + (y * level.Width);
                    Demand(
                        x < level.Width && y < level.Height && level.Shape![slot] == LevelShapeEntry.Enabled && (taken[slot] & layers) == 0,
                        $"There is no room for {name} at {x},{y}.", entry);
                    taken[slot] |= layers;
                }
            }
        }
    }

    /// <summary>
    /// The fault text is built even when the condition holds, so it must not itself fail on bad
    /// values.
    /// </summary>
    private static void Demand([DoesNotReturnIf(false)] bool condition, string fault, object? part = null)
    {
        if (!condition)
            throw new LevelFaultException(fault, part);
    }
}
