/*
 * Sets the rules of ice, which belongs on the background in one of two levels, and of the igloo,
 * which must stand on the board from the start and leave room for an ice goal.
 */
using Tallbrook.Board.Model;

namespace Tallbrook.ContentBuilder.Levels;

internal sealed class IceRules() : ObstacleRules("Ice")
{
    public override Layer? Layer => Board.Model.Layer.Background;

    public override BoardFlags RequiredFlags => BoardFlags.DontInitializeGraphics;

    public override BoardFlags ForbiddenFlags => Holding;

    public override void Check(LevelDraft level, IReadOnlyList<PlacedItem> placed)
    {
        if (placed.FirstOrDefault(ice => ice.Item.Level is not (1 or 2)) is { } odd)
            throw odd.Row.Fault($"\"{odd.Item.Name}\" is neither thin nor thick ice.");
    }
}

internal sealed class IglooRules() : ObstacleRules("Igloo")
{
    public override bool CanComeLate => false;

    public override BoardFlags RequiredFlags => Static | HitOnce;

    public override IEnumerable<string> RequiredComponents => ["BasicObstacle"];

    public override void Check(LevelDraft level, IReadOnlyList<PlacedItem> placed)
    {
        // The ice of a blow adds to its goal, whatever the level asked for at first.
        int others = level.GoalChains.Count(goal => !level.With("Ice").Any(ice => ice.Item.Chain.Id == goal));
        // Up to MaxGoals - 1 goals of other chains pass, which leaves one place for the ice. A
        // goal for ice found in the level isn't counted, since more ice adds to it instead of
        // taking a new place.
        if (others >= Board.Model.Levels.LevelV2.MaxGoals)
            throw placed[0].Row.Fault("There is no room for the goal of the igloo's ice.");
    }
}
