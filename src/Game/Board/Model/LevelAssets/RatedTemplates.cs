/*
 * Translates item templates into the plain RatedItem records that LevelRating works with. Both
 * Find methods look a template up and pass it to Describe, and give null if the database hasn't
 * got it.
 */
using Tallbrook.Board.Composite;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Board.Model.Levels;

/// <summary>Lets levels be rated by the loaded item templates.</summary>
internal sealed class RatedTemplates(ItemDatabase db, ScoreManager scoreManager) : IRatedItems
{
    public RatedItem? Find(ItemTemplateId id) => db.TryGetItemTemplate(id, out ItemTemplate? template) ? Describe(template) : null;

    public RatedItem? Find(ChainId chain, int level) => db.TryGetLevelOfChain(chain, level, out ItemTemplate? template) ? Describe(template) : null;

    public string GetBasicName(ChainId chain) => db.GetItemChain(chain).BasicName;

    /// <summary>
    /// A goal override counts only if its target is in the database; otherwise the item keeps its
    /// own chain as goal. Spawner and HitCount are null without their component. OverriddenChain
    /// comes from the static LevelItemDatabase, so it depends on the level that was set up last.
    /// </summary>
    public RatedItem Describe(ItemTemplate item) =>
        new(item.ChainId, item.Chain.Name, item.Level, item.Flags, scoreManager.GetObstacleScore(item), item.GoalCount)
        {
            GoalChain = item.TryGetComponent(out OverrideGoal? goal) && db.TryGetItemTemplate(goal!.ItemId, out ItemTemplate? other)
                ? other.ChainId
                : item.ChainId,
            OverriddenChain = LevelItemDatabase.TryGetOverrideItemChain(item, out ChainId source) ? source : (ChainId?)null,
            Spawner = item.TryGetComponent(out ItemSpawn? spawn) ? (spawn!.Lives, spawn.Count, spawn.TargetChain) : null,
            HitCount = item.TryGetComponent(out OverrideHitCount? hits) ? hits!.HitCount : null,
            IsCactus = item.TryGetComponent<Cactus>(out _),
            IsLollipopSquare = item.TryGetComponent<LollipopSquare>(out _),
            IsMushroomThrower = item.TryGetComponent<MushroomThrowerObstacle>(out _),
            LeavesAtBottom = item.TryGetComponent<ReachBottomDestroy>(out _),
        };
}
