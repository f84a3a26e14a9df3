/*
 * Checks a level in two passes. First the placed and spawned items are held to the layer, flags
 * and components of their kinds, together with whatever they create in turn. Then each kind that
 * has items in the level checks them as a group. The first broken rule ends the run with a fault
 * at the line concerned.
 */
using Tallbrook.Board.Model;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>Refuses levels whose obstacles wouldn't work, by the <see cref="ObstacleRules"/> of all kinds.</summary>
internal static class ObstacleLevelCheck
{
    /// <summary>
    /// A new concrete subclass joins by itself, but needs a public constructor without parameters.
    /// Sorting by name keeps the order of the checks, and so the fault reported first, independent
    /// of reflection.
    /// </summary>
    private static readonly ObstacleRules[] s_kinds =
    [
        .. from type in typeof(ObstacleRules).Assembly.GetTypes()
           where type.IsSubclassOf(typeof(ObstacleRules)) && !type.IsAbstract
           orderby type.Name
           select (ObstacleRules)Activator.CreateInstance(type)!,
    ];

    /// <exception cref="ContentException">A rule is broken.</exception>
    public static void Run(LevelDraft level)
    {
        foreach (PlacedItem placed in level.Placed.DistinctBy(placed => placed.Item))
            CheckItem(placed.Item, comesLate: false, placed.Row, level.Items, []);
        foreach (SpawnedItem spawned in level.Spawned)
            CheckItem(spawned.Item, comesLate: true, spawned.Line, level.Items, []);
        foreach (ObstacleRules kind in s_kinds)
        {
            // Kinds without items are skipped, so a Check can rely on placed[0].
            if (level.With(kind.Component).ToArray() is [_, ..] placed)
                kind.Check(level, placed);
        }
    }

    /// <summary>Whether the item brings as many units of the goal as a level asks for.</summary>
    public static bool Supplies(CatalogItem item, ChainId goal, ItemCatalog items) => KindsOf(item).Any(kind => kind.Supplies(item, goal, items));

    private static IEnumerable<ObstacleRules> KindsOf(CatalogItem item) => s_kinds.Where(kind => item.HasComponent(kind.Component));

    private static void CheckItem(CatalogItem item, bool comesLate, LevelLine line, ItemCatalog items, HashSet<CatalogItem> seen)
    {
        foreach (ObstacleRules kind in KindsOf(item))
        {
            if (FindFault(kind, item, comesLate) is { } fault)
                throw line.Fault($"\"{item.Name}\" {fault}.");
            // The set stops items that create each other from recursing without end. The item at
            // the start isn't in it, so a chain that leads back there checks that item once more,
            // now as one that comes late.
            foreach (CatalogItem created in kind.GetCreatedItems(item, items).Where(seen.Add))
                CheckItem(created, comesLate: true, line, items, seen);
        }
    }

    private static string? FindFault(ObstacleRules kind, CatalogItem item, bool comesLate)
    {
        if (comesLate && !kind.CanComeLate)
            return "only works if it stands on the board from the start";
        if (kind.Layer is { } layer && item.Layer != layer)
            return $"belongs on the layer {layer}";
        // Only the lacking bits remain: if A and B are required and the item has A, the fault
        // names B.
        if ((kind.RequiredFlags & ~item.Flags) is not BoardFlags.None and var missing)
            return $"needs the flags {missing}";
        if ((kind.ForbiddenFlags & item.Flags) is not BoardFlags.None and var surplus)
            return $"can't have the flags {surplus}";
        return kind.RequiredComponents.FirstOrDefault(component => !item.HasComponent(component)) is { } lacking ? $"needs the component {lacking}" : null;
    }
}
