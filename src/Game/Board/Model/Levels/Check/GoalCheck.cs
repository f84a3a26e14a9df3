namespace Tallbrook.Board.Model.Levels;

/// <summary>
/// Makes sure that a level has goals and what they ask for. Obstacles on the board are goals without being listed, unless the
/// level lists them with a count of 0.
/// </summary>
internal static class GoalCheck
{
    public const int Endless = int.MaxValue;

    public static void Run(LevelContent level)
    {
        foreach (LevelGoalV2 goal in level.Goals)
        {
            string name = level.Items.FindChain(goal.ChainId)?.Name ?? throw new LevelFaultException($"There is no chain {goal.ChainId.Value}.", goal);
            if (CountSupply(level, goal.ChainId) < goal.Count)
                throw new LevelFaultException($"The level hasn't {goal.Count} of \"{name}\".", goal);
        }

        if (GetChains(level).Count() is 0 or > LevelV2.MaxGoals)
            throw new LevelFaultException($"A level has 1 to {LevelV2.MaxGoals} goals.");
    }

    /// <summary>Of the goals that the level lists, and of those that obstacles bring along.</summary>
    public static IEnumerable<ChainId> GetChains(LevelContent level)
    {
        IEnumerable<ChainId> listed = level.Goals.Where(goal => goal.Count > 0).Select(goal => goal.ChainId);
        IEnumerable<ChainId> brought = GetStock(level).Select(stock => FindUnits(stock.Item, level.Items).Goal).OfType<ChainId>();
        return listed.Concat(brought.Except(level.Goals.Select(goal => goal.ChainId)));
    }

    /// <returns><see cref="Endless"/> if the level brings as many as are asked for.</returns>
    public static int CountSupply(LevelContent level, ChainId goal)
    {
        if (level.Colors.Any(color => color.Id == goal))
            return Endless;
        long supply = 0;
        HashSet<CatalogChain> singles = [];
        foreach ((CatalogItem item, int? count) in GetStock(level))
        {
            if (ObstacleCheck.CountSupply(level, item, goal) is { } brought)
                return brought;
            if (item.HasComponent("SingleGoalPerChain") && !singles.Add(item.Chain))
                continue;
            (ChainId? chain, int units) = FindUnits(item, level.Items);
            if ((chain ?? level.Items.GetGoalChain(item)) == goal)
                supply += (long)units * (count ?? Endless);
        }

        return (int)Math.Min(supply, Endless);
    }

    private static IEnumerable<(CatalogItem Item, int? Count)> GetStock(LevelContent level) =>
        level.Placed.Select(placed => (placed.Item, (int?)1)).Concat(level.Spawned.Select(spawned => (spawned.Item, spawned.Count)));

    /// <summary>The goal that an item brings into a level by itself, if any, and what it counts for.</summary>
    private static (ChainId? Goal, int Units) FindUnits(CatalogItem item, ItemCatalog items)
    {
        if (item.HasComponent("SingleGoalPerChain"))
            return (items.GetGoalChain(item), 1);
        if (items.FindNamedItem(item, "AdditionalGoal", "TemplateId") is { } other)
            return (items.GetGoalChain(other), item.ReadNumber("AdditionalGoal", "Count"));
        bool countsForNone = item.HasComponent("OverrideGoal") && items.FindNamedItem(item, "OverrideGoal", "ItemId") is null;
        return (item.IsPotentialGoal && !countsForNone ? items.GetGoalChain(item) : (ChainId?)null, item.GoalCount);
    }
}
