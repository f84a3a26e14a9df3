/*
 * Turns catalogue items into the form that LevelRating works with. Rate hands this object to the
 * rating, which can look items up through the two Find methods, and both of these pass their
 * result through Describe. Goals get their level here too, since a level's own goals hold only a
 * chain and a count.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;

namespace Tallbrook.ContentBuilder.Levels;

/// <summary>Lets levels be rated by the items' data files.</summary>
internal sealed class RatedCatalog(ItemCatalog items) : IRatedItems
{
    private const float ScorePerObstacle = 200f;

    /// <param name="index">The level's place in its sequence, from 0.</param>
    public LevelRating Rate(LevelV2 level, int index)
    {
        LevelRating rating = new(level, this);
        // The rating has to be run before it is returned. A goal for a colour chain is passed on
        // with level 1, one for any other chain with ItemLevel.Any.
        rating.RateLevel([.. level.Goals!.Select(goal => new LevelGoal(goal.ChainId, GetGoalLevel(goal.ChainId), goal.Count))], index);
        return rating;
    }

    public RatedItem? Find(ItemTemplateId id) => Describe(items.Find(id));

    public RatedItem? Find(ChainId chain, int level) => Describe(items.Find(chain, level));

    /// <summary>
    /// First throws if no item belongs to the chain, whereas the Find methods give null for an
    /// unknown item.
    /// </summary>
    public string GetBasicName(ChainId chain) => items.Items.First(item => item.Chain.Id == chain).Chain.BasicName;

    /// <summary>A colour scores only for a goal that names its level.</summary>
    private ItemLevel GetGoalLevel(ChainId chain) => items.Find(chain, 1) is { IsColor: true } ? ItemLevel._1 : ItemLevel.Any;

    /// <summary>
    /// Numbers of a component are read only if the item has it; otherwise Spawner and HitCount stay
    /// null. A score multiplier of 1.5 gives 300 points.
    /// </summary>
    private RatedItem? Describe(CatalogItem? item) => item is null
        ? null
        : new RatedItem(item.Chain.Id, item.Chain.Name, item.Level, item.Flags, ScorePerObstacle * item.ScoreMultiplier, item.GoalCount)
        {
            GoalChain = items.GetGoalChain(item),
            Spawner = item.HasComponent("ItemSpawn")
                ? (item.ReadNumber("ItemSpawn", "Lives"), item.ReadNumber("ItemSpawn", "Count"), item.ReadNumber("ItemSpawn", "TargetChain"))
                : null,
            HitCount = item.HasComponent("OverrideHitCount") ? item.ReadNumber("OverrideHitCount", "HitCount") : null,
            IsCactus = item.HasComponent("Cactus"),
            IsLollipopSquare = item.HasComponent("LollipopSquare"),
            IsMushroomThrower = item.HasComponent("MushroomThrowerObstacle"),
            LeavesAtBottom = item.HasComponent("ReachBottomDestroy"),
        };
}
