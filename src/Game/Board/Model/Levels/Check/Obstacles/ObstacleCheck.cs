/*
 * Runs the rules of each obstacle kind against a level and throws at the first one broken. Run
 * first checks the templates of placed and spawned items, together with what they create, and then
 * lets each kind that is placed check the level as a whole. The kinds are found once by reflection
 * and shared by all calls, so they must hold no state of a level.
 */
namespace Tallbrook.Board.Model.Levels;

/// <summary>Refuses levels whose obstacles wouldn't work, by the <see cref="ObstacleRules"/> of all kinds.</summary>
internal static class ObstacleCheck
{
    /// <summary>
    /// A new kind needs no registration, only a constructor without parameters. Sorting by name
    /// fixes which fault is reported first when a level has several.
    /// </summary>
    private static readonly ObstacleRules[] s_kinds =
    [
        .. from type in typeof(ObstacleRules).Assembly.GetTypes()
           where type.IsSubclassOf(typeof(ObstacleRules)) && !type.IsAbstract
           orderby type.Name
           select (ObstacleRules)Activator.CreateInstance(type)!,
    ];

    /// <exception cref="LevelFaultException">A rule is broken.</exception>
    public static void Run(LevelContent level)
    {
        // The rules look at the template, so one entry for each is enough, and the first entry
        // takes the blame.
        foreach (PlacedItem placed in level.Placed.DistinctBy(placed => placed.Item))
            CheckItem(placed, placed.Item, comesLate: false, level.Items, []);
        foreach (SpawnedItem spawned in level.Spawned.DistinctBy(spawned => spawned.Item))
            CheckItem(spawned, spawned.Item, comesLate: true, level.Items, []);
        foreach (ObstacleRules kind in s_kinds)
        {
            // Kinds that aren't placed are skipped, so Check can rely on placed[0] and on the
            // component being there.
            if (level.With(kind.Component).ToArray() is [_, ..] placed)
                kind.Check(level, placed);
        }
    }

    /// <inheritdoc cref="ObstacleRules.CountSupply"/>
    public static int? CountSupply(LevelContent level, CatalogItem item, ChainId goal) =>
        KindsOf(item).Select(kind => kind.CountSupply(level, item, goal)).FirstOrDefault(static count => count is not null);

    /// <summary>
    /// An item with the components of several kinds has to keep the rules of each.
    /// </summary>
    private static IEnumerable<ObstacleRules> KindsOf(CatalogItem item) => s_kinds.Where(kind => item.HasComponent(kind.Component));

    /// <param name="origin">The item itself, or the one that creates it.</param>
    private static void CheckItem(LevelItem origin, CatalogItem item, bool comesLate, ItemCatalog items, HashSet<CatalogItem> seen)
    {
        foreach (ObstacleRules kind in KindsOf(item))
        {
            if (FindFault(kind, item, comesLate) is { } fault)
                throw origin.Fault($"\"{item.Name}\" {fault}.");
            // Adding to the set as it filters makes each created item count once, which ends
            // cycles such as two items that turn into each other. The first item isn't in the set,
            // so if it is created again, it is also checked as one that comes late.
            foreach (CatalogItem created in kind.GetCreatedItems(item, items).Where(seen.Add))
                CheckItem(origin, created, comesLate: true, items, seen);
        }
    }

    /// <summary>
    /// Returns the end of a sentence that begins with the item's name, or null if the template
    /// keeps the kind's rules.
    /// </summary>
    private static string? FindFault(ObstacleRules kind, CatalogItem item, bool comesLate)
    {
        if (comesLate && !kind.CanComeLate)
            return "only works if it stands on the board from the start";
        if (kind.Layer is { } layer && item.Layer != layer)
            return $"belongs on the layer {layer}";
        // Only the flags that are lacking remain: if two are needed and the item has one, the
        // message names the other.
        if ((kind.RequiredFlags & ~item.Flags) is not BoardFlags.None and var missing)
            return $"needs the flags {missing}";
        if ((kind.ForbiddenFlags & item.Flags) is not BoardFlags.None and var surplus)
            return $"can't have the flags {surplus}";
        return kind.RequiredComponents.FirstOrDefault(component => !item.HasComponent(component)) is { } lacking ? $"needs the component {lacking}" : null;
    }
}
