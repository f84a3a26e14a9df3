using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Platform;

namespace Tallbrook.Board.Model;

/// <summary>Works out what the player has to collect in a level.</summary>
public static class LevelGoalsHelper
{
    private const int MaxSpawnGoals = 4;

    /// <summary>The chains that count for the goals of others.</summary>
    private static readonly Dictionary<int, int> s_goalChains = [];

    /// <summary>Learns which chains count for the goals of others. Sets up the level's own items as well.</summary>
    public static void CacheOverridenGoals(LevelV2? level, ItemDatabase db)
    {
        s_goalChains.Clear();
        if (level is null)
            return;
        LevelItemDatabase.Initialize(db, level);
        foreach (ItemTemplate template in db.GetAllItemTemplates())
        {
            if (template.TryGetComponent<OverrideGoal>(out OverrideGoal? other) && db.TryGetItemTemplate(other.ItemId, out ItemTemplate? goal))
                s_goalChains[template.ChainId] = goal.ChainId;
        }
    }

    /// <summary>The level's own and those that stand on the board or fall into it.</summary>
    public static List<LevelGoalV2> CalculateGoals(LevelV2? level, ItemDatabase db)
    {
        if (level is null)
            return [];
        CacheOverridenGoals(level, db);
        List<LevelGoalV2> goals = CopyGoals(level);
        if (!AddPlacedGoals(level, goals, db))
            return [];
        AddSpawnedGoals(level, goals, db, template => !template.TryGetComponent<OverrideGoal>(out OverrideGoal? other) || other.ItemId.IsValid);
        RemoveIgnoredGoals(level, goals);
        goals = MergeGoals(goals);
        goals.RemoveAll(goal => goal.Count == 0);
        return [.. goals.Take(LevelV2.MaxGoals)];
    }

    /// <summary>The goals among what falls into the board, together with the level's own.</summary>
    public static List<LevelGoalV2> CalculateSpawnGoals(LevelV2? level, ItemDatabase db)
    {
        if (level is null)
            return [];
        List<LevelGoalV2> goals = CopyGoals(level);
        AddSpawnedGoals(level, goals, db, static _ => true);
        RemoveIgnoredGoals(level, goals);
        return [.. MergeGoals(goals).Take(MaxSpawnGoals)];
    }

    /// <inheritdoc cref="GetGoalChainId"/>
    public static int GetChainId(ItemTemplate itemTemplate) => GetGoalChainId(itemTemplate.ChainId);

    /// <summary>The chain for whose goal the items count: most often their own.</summary>
    public static int GetGoalChainId(int chainId) => s_goalChains.GetValueOrDefault(chainId, chainId);

    private static List<LevelGoalV2> CopyGoals(LevelV2 level) => [.. level.Goals ??= []];

    /// <returns>False if the level places an item that doesn't exist.</returns>
    private static bool AddPlacedGoals(LevelV2 level, List<LevelGoalV2> goals, ItemDatabase db)
    {
        HashSet<int> singleChains = [];
        foreach (LevelItemEntry entry in level.Items ?? [])
        {
            if (entry.IsGroup)
                continue;
            if (!db.TryGetItemTemplate(entry.Id, out ItemTemplate? template))
            {
                EngineLog.Error($"Item template with id {entry.Id} not found in database");
                return false;
            }

            if (!singleChains.Contains(template.ChainId) && FindGoal(template, singleChains, db) is ({ } goal, int count))
                AddGoal(level, goals, goal, count);
        }

        return true;
    }

    /// <summary>What collecting a placed item counts for, and how much.</summary>
    private static (ItemTemplate Goal, int Count)? FindGoal(ItemTemplate template, HashSet<int> singleChains, ItemDatabase db)
    {
        if (template.TryGetComponent<SingleGoalPerChain>(out _))
        {
            singleChains.Add(template.ChainId);
            return (template, 1);
        }

        if (template.TryGetComponent<AdditionalGoal>(out AdditionalGoal? additional))
            return db.TryGetItemTemplate(additional.TemplateId, out ItemTemplate? goal) && IsPotentialGoal(goal) ? (goal, additional.Count) : null;
        if (!IsPotentialGoal(template) || (template.TryGetComponent<OverrideGoal>(out OverrideGoal? other) && !other.ItemId.IsValid))
            return null;
        return (template, template.GoalCount);
    }

    private static void AddSpawnedGoals(LevelV2 level, List<LevelGoalV2> goals, ItemDatabase db, Func<ItemTemplate, bool> isCounted)
    {
        List<SpawnEntry> spawns = level.Spawns ?? [];
        for (int slot = 0; slot < spawns.Count; slot++)
        {
            if (!IsSpawnSlotEnabled(level, slot))
                continue;
            foreach (SpawnQueueItem item in spawns[slot].Queue ?? [])
            {
                if (item.Tile.IsGroup || item.Tile.Id <= 0)
                    continue;
                ItemTemplate template = db.GetItemTemplate(item.Tile.Id);
                // Nobody can collect all of what falls without end.
                if (IsPotentialGoal(template) && isCounted(template))
                    AddGoal(level, goals, template, Math.Max(item.Count, 0) * template.GoalCount);
            }
        }
    }

    private static bool IsSpawnSlotEnabled(LevelV2 level, int slot) =>
        slot < level.SlotCount && level.Shape?[slot] == LevelShapeEntry.Enabled;

    private static bool IsPotentialGoal(ItemTemplate template) => (template.Flags & BoardFlags.PotentialGoal) != 0;

    private static void AddGoal(LevelV2 level, List<LevelGoalV2> goals, ItemTemplate template, int count)
    {
        int chain = GetChainId(template);
        int index = goals.FindIndex(goal => goal.ChainId == chain);
        if (index < 0)
        {
            index = goals.Count;
            goals.Add(new LevelGoalV2(template.ChainId, 0, GoalFlags.None));
        }

        LevelGoalV2 sum = goals[index] with { Count = goals[index].Count + count };
        goals[index] = ClampGoalCount(level, sum);
    }

    /// <summary>A chain that the level itself lists never asks for more than that.</summary>
    private static LevelGoalV2 ClampGoalCount(LevelV2 level, LevelGoalV2 goal)
    {
        foreach (LevelGoalV2 own in level.Goals!)
        {
            if (own.ChainId == goal.ChainId)
                goal.Count = Math.Min(goal.Count, own.Count);
        }

        return goal;
    }

    /// <summary>With a count of 0 a level says that it doesn't want a goal that its board would bring.</summary>
    private static void RemoveIgnoredGoals(LevelV2 level, List<LevelGoalV2> goals)
    {
        HashSet<int> ignored = [.. level.Goals!.Where(goal => goal.Count <= 0).Select(goal => GetGoalChainId(goal.ChainId))];
        goals.RemoveAll(goal => ignored.Contains(GetGoalChainId(goal.ChainId)));
    }

    /// <summary>One goal for all chains that count for it. The last goal comes first.</summary>
    private static List<LevelGoalV2> MergeGoals(List<LevelGoalV2> goals)
    {
        List<LevelGoalV2> merged = [];
        for (int i = goals.Count - 1; i >= 0; i--)
        {
            int chain = GetGoalChainId(goals[i].ChainId);
            int index = merged.FindIndex(goal => GetGoalChainId(goal.ChainId) == chain);
            if (index < 0)
                merged.Add(goals[i]);
            else
                merged[index] = merged[index] with { Count = merged[index].Count + goals[i].Count };
        }

        return merged;
    }
}
