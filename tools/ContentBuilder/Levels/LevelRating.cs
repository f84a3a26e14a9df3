/*
 * Estimates a level's hits and star scores while it is constructed. The constructor adds up the
 * goals, then placed obstacles that no goal counts, then groups and spawned obstacles; Add takes
 * the score and hits of an item from Rate. The sums gather in m_score and HitCount, so Stars can
 * be set only at the end. The level's items, goals, spawns and shape must be filled in before,
 * with ids that the catalog knows.
 */
using System.Text.Json;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>Works out what nobody types in: how many hits a level takes, and the scores that earn its stars.</summary>
internal sealed class LevelRating
{
    private const float ScorePerObstacle = 200f;
    private const int FirstHardIndex = 20;
    private const int IglooHits = 25;

    private readonly LevelV2 m_level;
    private readonly ItemCatalog m_items;

    /// <summary>The items that the level places one by one.</summary>
    private readonly (CatalogItem Item, int Slot)[] m_placed;
    private float m_score;

    /// <param name="index">The level's place in its sequence, from 0.</param>
    public LevelRating(LevelV2 level, ItemCatalog items, int index)
    {
        m_level = level;
        m_items = items;
        m_placed = [.. level.Items!.Where(entry => !entry.IsGroup).Select(entry => (items.Find((ItemTemplateId)entry.Id)!, entry.Slot))];
        HashSet<ChainId> goals = [];
        foreach (LevelGoalV2 goal in level.Goals!)
        {
            (CatalogItem item, int slot) = FindGoalItem(goal.ChainId);
            // A goal counts pieces, of which one item gives GoalCount: 10 pieces at 4 each make 2
            // items, rounded down.
            Add(item, slot, goal.Count / Math.Max(1, item.GoalCount));
            // A goal of 0, as from "nogoal", isn't kept, so its placed obstacles are counted
            // singly below.
            if (goal.Count > 0)
                goals.Add(goal.ChainId);
        }

        foreach ((CatalogItem item, int slot) in m_placed)
        {
            if (item.IsPotentialGoal && !goals.Contains(items.GetGoalChain(item)))
                Add(item, slot, 1);
        }

        AddGroups();
        AddSpawned(goals);
        // A score of 1000 gives 1000, 1550 and 2100 at index 19, but 1000, 1850 and 2700 at index
        // 20. Without any score the thresholds still rise.
        Stars = m_score <= 0f ? [1f, 2f, 3f]
            : index < FirstHardIndex ? [m_score, m_score * 1.55f, m_score * 2.1f]
            : [m_score, m_score * 1.85f, m_score * 2.7f];
    }

    public int HitCount { get; private set; }

    /// <summary>The scores for one, two and three stars.</summary>
    public float[] Stars { get; }

    private void Add(CatalogItem item, int slot, int count)
    {
        (float score, int hits) = Rate(item, slot);
        m_score += score * count;
        HitCount += hits * count;
    }

    /// <returns>The slot is -1 for an item that the level doesn't place.</returns>
    private (CatalogItem Item, int Slot) FindGoalItem(ChainId chain)
    {
        foreach ((CatalogItem item, int slot) in m_placed)
        {
            if (m_items.GetGoalChain(item) == chain && item.IsPotentialGoal)
                return (item, slot);
        }

        // No placed item fits the goal, so the lowest level of its chain stands for it.
        return (m_items.Items.Where(item => item.Chain.Id == chain).MinBy(item => item.Level)!, -1);
    }

    /// <summary>Obstacles whose hits aren't those of their single items.</summary>
    private void AddGroups()
    {
        CatalogItem[] cacti = [.. m_placed.Select(placed => placed.Item).Where(item => item.HasComponent("Cactus"))];
        // Rate gives cacti no hits of their own; 5 cacti of 2 chains add 3 here.
        HitCount += cacti.Length - cacti.Select(item => item.Chain).Distinct().Count();
        if (m_placed.Any(placed => placed.Item.HasComponent("MushroomThrowerObstacle")))
            HitCount += m_level.Goals!.Where(goal => FindGoalItem(goal.ChainId).Item.Chain.BasicName == "pink").Sum(goal => goal.Count);
    }

    private void AddSpawned(HashSet<ChainId> goals)
    {
        for (int slot = 0; slot < m_level.SlotCount; slot++)
        {
            foreach (SpawnQueueItem spawned in m_level.Spawns![slot].Queue ?? [])
            {
                if (!spawned.Tile.IsGroup && m_items.Find((ItemTemplateId)spawned.Tile.Id) is { IsPotentialGoal: true } item && !goals.Contains(item.Chain.Id))
                    Add(item, slot, Math.Max(spawned.Count, 0));
            }
        }
    }

    private (float Score, int Hits) Rate(CatalogItem item, int slot)
    {
        // The first case that fits decides, so the order matters: a colour is worth one hit and no
        // score, whatever its components.
        if (item.IsColor)
            return (0f, 1);
        // The hits are 0 here because RateSpawner adds them to HitCount itself.
        if (item.FindComponent("ItemSpawn") is { } spawner)
            return (RateSpawner(item, spawner), 0);
        if (item.Chain.Name.Contains("igloo", StringComparison.OrdinalIgnoreCase))
            return (GetScoreOfObstacle(item), IglooHits);
        if (item.HasComponent("Cactus"))
            return (0f, 0);
        // Makes up for the division by GoalCount in the constructor: a goal of 8 at 4 each is 2
        // items of 4 hits.
        if (item.HasComponent("LollipopSquare"))
            return (GetScore(item) * item.GoalCount, item.GoalCount);
        if (item.FindComponent("OverrideHitCount") is { } hits)
            return (GetScore(item), (int)CatalogItem.ReadNumber(hits, "HitCount", 0f));
        // A placed item takes a hit for each row that it falls; one without a slot takes its level
        // instead.
        if (item.HasComponent("ReachBottomDestroy"))
            return (GetScore(item), slot < 0 ? item.Level : GetFallDistance(slot));
        return (GetScoreOfObstacle(item), item.Level);
    }

    private float RateSpawner(CatalogItem item, JsonElement spawner)
    {
        int lives = (int)CatalogItem.ReadNumber(spawner, "Lives", 0f);
        int count = (int)CatalogItem.ReadNumber(spawner, "Count", 0f);
        // With height 6, 3 lives and a count of 2, 4.5 rounds up to 5, which makes 3 + 5 * 2 = 13
        // hits.
        HitCount += lives + ((int)MathF.Round(m_level.Height * 0.75f, MidpointRounding.AwayFromZero) * count);
        CatalogItem target = m_items.Find((ItemTemplateId)spawner.GetProperty("TargetChain").GetProperty("Value").GetInt32())!;
        return (GetScoreOfObstacle(item) * lives) + (GetScoreOfObstacle(target) * count);
    }

    private int GetFallDistance(int slot)
    {
        int below = slot;
        // Row 0 is the bottom, so taking away the width goes one row down.
        while (below >= 0 && m_level.Shape![below] != LevelShapeEntry.Disabled)
            below -= m_level.Width;
        // With width 9, slot 40 is in row 4: a disabled slot 13 in row 1 leaves 2 rows to fall, an
        // open column 4. The -1 is written out because -5 / 9 would give 0.
        return (slot / m_level.Width) - (below < 0 ? -1 : below / m_level.Width) - 1;
    }

    private static float GetScore(CatalogItem item) => ScorePerObstacle * item.ScoreMultiplier;

    /// <summary>An obstacle scores with each of its levels, down to the colour that it may end as.</summary>
    private float GetScoreOfObstacle(CatalogItem item)
    {
        float score = 0f;
        // Ends early at a level that the chain lacks. From level 3, with multipliers of 1 and no
        // colour on the way, the score is 600.
        for (int level = item.Level; level > 0 && m_items.Find(item.Chain.Id, level) is { } step; level--)
        {
            score += GetScore(step);
            if (step.IsColor)
                break;
        }

        return score;
    }
}
