using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>
/// Reads a level's goals: "goal 12 blue", or "goal all crate_1" for as many as there are. Obstacles on the board are goals without
/// a line too, unless "nogoal crate_1" says otherwise.
/// </summary>
internal sealed class GoalReader(LevelDraft draft)
{
    private const int Endless = int.MaxValue;

    private readonly ItemCatalog m_items = draft.Items;

    public void Read()
    {
        List<LevelGoalV2> goals = draft.Level.Goals = [];
        foreach (LevelLine line in draft.Text.All("goal"))
        {
            CatalogItem item = m_items.Find(line, 1);
            int supply = CountSupply(m_items.GetGoalChain(item));
            int count = line[0] == "all" && supply != Endless ? Math.Max(1, supply) : line.ReadCount(0);
            if (supply < count)
                throw line.Fault($"The level hasn't {count} of \"{item.Name}\".");
            Add(line, item, count);
        }

        foreach (LevelLine line in draft.Text.All("nogoal"))
            Add(line, m_items.Find(line, 0), 0);
        IEnumerable<ChainId> unlisted = GetStock().Select(stock => FindUnits(stock.Item).Goal).OfType<ChainId>().Except(goals.Select(goal => goal.ChainId));
        ChainId[] listed = [.. goals.Where(goal => goal.Count > 0).Select(goal => goal.ChainId)];
        draft.GoalChains.AddRange([.. listed, .. unlisted]);
        if (listed.Length == 0 || draft.GoalChains.Count > LevelV2.MaxGoals)
            throw draft.Text.One("moves").Fault($"A level has 1 to {LevelV2.MaxGoals} goals.");

        void Add(LevelLine line, CatalogItem item, int count)
        {
            ChainId chain = m_items.GetGoalChain(item);
            if (goals.Exists(goal => goal.ChainId == chain))
                throw line.Fault($"There is another goal of \"{item.Name}\" before.");
            goals.Add(new LevelGoalV2(chain, count, GoalFlags.Animated));
        }
    }

    private int CountSupply(ChainId goal)
    {
        if (draft.Level.TileGroups![0].Items.Any(color => m_items.Find(color.ItemId)!.Chain.Id == goal))
            return Endless;
        long supply = 0;
        HashSet<CatalogChain> singles = [];
        foreach ((CatalogItem item, int? count) in GetStock())
        {
            if (ObstacleLevelCheck.Supplies(item, goal, m_items))
                return Endless;
            if (item.HasComponent("SingleGoalPerChain") && !singles.Add(item.Chain))
                continue;
            (ChainId? chain, int units) = FindUnits(item);
            if ((chain ?? m_items.GetGoalChain(item)) == goal)
                supply += (long)units * (count ?? Endless);
        }

        return (int)Math.Min(supply, Endless);
    }

    private IEnumerable<(CatalogItem Item, int? Count)> GetStock() =>
        draft.Placed.Select(placed => (placed.Item, (int?)1)).Concat(draft.Spawned.Select(spawned => (spawned.Item, spawned.Count)));

    /// <summary>The goal that an item brings into a level by itself, if any, and what it counts for.</summary>
    private (ChainId? Goal, int Units) FindUnits(CatalogItem item)
    {
        if (item.HasComponent("SingleGoalPerChain"))
            return (m_items.GetGoalChain(item), 1);
        if (m_items.FindNamedItem(item, "AdditionalGoal", "TemplateId") is { } other)
            return (m_items.GetGoalChain(other), item.ReadNumber("AdditionalGoal", "Count"));
        bool countsForNone = item.HasComponent("OverrideGoal") && m_items.FindNamedItem(item, "OverrideGoal", "ItemId") is null;
        return (item.IsPotentialGoal && !countsForNone ? m_items.GetGoalChain(item) : (ChainId?)null, item.GoalCount);
    }
}
