namespace Tallbrook.Board.Model.Levels;

/// <summary>Works out what nobody types in: how many hits a level takes, and the scores that earn its stars.</summary>
public sealed class LevelRating(LevelV2 level, IRatedItems items)
{
    /// <summary>The slot of an item that the level doesn't place.</summary>
    public const int NoSlot = -1;

    private const int FirstHardIndex = 20;
    private const int IglooHits = 25;
    private const int HighestLevel = 15;

    private float m_score;

    public int HitCount { get; private set; }

    /// <summary>The scores for one, two and three stars.</summary>
    public float[] Stars { get; private set; } = [];

    /// <summary>The items that the level places one by one.</summary>
    private IEnumerable<(RatedItem Item, int Slot)> Placed =>
        from entry in level.Items ?? []
        where !entry.IsGroup
        let item = items.Find(entry.Id)
        where item is not null
        select (item, entry.Slot);

    private IEnumerable<(SpawnQueueItem Step, int Slot)> Spawned =>
        (level.Spawns ?? []).SelectMany((entry, slot) => (entry.Queue ?? []).Where(step => step.Tile.Id > 0).Select(step => (step, slot)));

    /// <summary>An obstacle scores with each of its levels, down to the colour that it may end as.</summary>
    public static float GetScoreOfObstacle(RatedItem? item, IRatedItems items)
    {
        float score = 0f;
        for (int level = item?.Level ?? 0; level > 0 && items.Find(item!.Chain, level) is { } step; level--)
        {
            score += step.Score;
            if (step.IsColor)
                break;
        }

        return score;
    }

    /// <summary>Computes <see cref="HitCount"/> and <see cref="Stars"/>.</summary>
    /// <param name="index">The level's place in its sequence, from 0.</param>
    public void RateLevel(IReadOnlyList<LevelGoal> goals, int index)
    {
        (m_score, HitCount) = (0f, 0);
        HashSet<ChainId> counted = [];
        foreach (LevelGoal goal in goals)
        {
            if (!counted.Contains(goal.ChainId) && AddGoal(goal))
                counted.Add(goal.ChainId);
        }

        foreach ((RatedItem item, int slot) in Placed)
        {
            if (item.IsPotentialGoal && !counted.Contains(item.GoalChain) && !(item.OverriddenChain is { } source && counted.Contains(source)))
                Add(RateItem(item, slot), 1);
        }

        AddGroups(goals);
        foreach ((SpawnQueueItem step, int slot) in Spawned)
        {
            if (items.Find(step.Tile.Id) is { IsPotentialGoal: true } item && !counted.Contains(item.Chain))
                Add(RateItem(item, slot), Math.Max(step.Count, 0));
        }

        Stars = m_score <= 0f ? [1f, 2f, 3f]
            : index < FirstHardIndex ? [m_score, m_score * 1.55f, m_score * 2.1f]
            : [m_score, m_score * 1.85f, m_score * 2.7f];
    }

    /// <summary>For a goal that any level of its chain meets.</summary>
    public (float Score, int Hits) RateGoal(LevelGoal goal)
    {
        if (FindGoalItems(goal.ChainId).FirstOrDefault() is not ({ } item, int slot))
            return default;

        // The goal counts the parts of an item that has several.
        int count = goal.Count / Math.Max(1, item.GoalCount);
        (float score, int hits) = RateItem(item, slot);
        return (score * count, hits * count);
    }

    /// <summary>The hits of a spawner go straight to <see cref="HitCount"/>: they count once, however many of it a goal asks for.</summary>
    public (float Score, int Hits) RateItem(RatedItem item, int slot)
    {
        if (item.IsColor)
            return (0f, 1);

        float score = GetScoreOfObstacle(item, items);
        if (item.Spawner is var (lives, count, target))
        {
            HitCount += lives + ((int)MathF.Round(level.Height * 0.75f, MidpointRounding.AwayFromZero) * count);
            return ((score * lives) + (GetScoreOfObstacle(items.Find(target), items) * count), 0);
        }

        return item switch
        {
            _ when item.ChainName.Contains("igloo", StringComparison.OrdinalIgnoreCase) => (score, IglooHits),
            { IsCactus: true } => (0f, 0),
            { IsLollipopSquare: true } => (item.Score * item.GoalCount, item.GoalCount),
            { HitCount: { } hits } => (item.Score, hits),
            { LeavesAtBottom: true } => (item.Score, slot == NoSlot ? item.Level : GetFallDistance(slot)),
            _ => (score, item.Level),
        };
    }

    private void Add((float Score, int Hits) each, int count)
    {
        m_score += each.Score * count;
        HitCount += each.Hits * count;
    }

    /// <returns>Whether the goal stands for all items of its chain from now on.</returns>
    private bool AddGoal(LevelGoal goal)
    {
        if (goal.Level == ItemLevel.Any)
        {
            Add(RateGoal(goal), 1);
            return goal.Count > 0;
        }

        if (goal.Count == 0 || items.Find(goal.ChainId, (int)goal.Level) is not { } item)
            return false;

        Add(item.IsColor ? (item.Score, 1) : RateItem(item, NoSlot), goal.Count);
        return true;
    }

    /// <summary>What could stand for the goal: first what is placed, then what falls in, then the chain's levels.</summary>
    private IEnumerable<(RatedItem? Item, int Slot)> FindGoalItems(ChainId chain)
    {
        foreach ((RatedItem item, int slot) in Placed)
        {
            if (item.GoalChain == chain && item.OverriddenChain != chain && item.IsPotentialGoal)
                yield return (item, slot);
        }

        foreach ((SpawnQueueItem step, int slot) in Spawned)
        {
            foreach (WeightedItem tile in level.TileGroups?.ElementAtOrDefault(step.Tile.Id)?.Items ?? [])
            {
                if (items.Find(tile.ItemId) is { } item && item.Chain == chain)
                    yield return (item, slot);
            }
        }

        for (int step = 1; step <= HighestLevel; step++)
        {
            if (items.Find(chain, step) is { } item)
                yield return (item, NoSlot);
        }
    }

    /// <summary>Obstacles whose hits aren't those of their single items.</summary>
    private void AddGroups(IReadOnlyList<LevelGoal> goals)
    {
        ChainId[] cacti = [.. Placed.Where(placed => placed.Item.IsCactus).Select(placed => placed.Item.Chain)];
        HitCount += cacti.Length - cacti.Distinct().Count();
        if (Placed.Any(placed => placed.Item.IsMushroomThrower))
            HitCount += Math.Max(0, goals.Where(goal => items.GetBasicName(goal.ChainId) == "pink").Sum(goal => goal.Count));
    }

    private int GetFallDistance(int slot)
    {
        int below = slot;
        while (below >= 0 && level.Shape![below] != LevelShapeEntry.Disabled)
            below -= level.Width;
        return (slot / level.Width) - (below < 0 ? -1 : below / level.Width) - 1;
    }
}
