/*
 * Checks ice, which lies in the background and must not hold the items above it, and igloos, which
 * bring ice during play and so need room for its goal.
 */
namespace Tallbrook.Board.Model.Levels;

internal sealed class IceRules() : ObstacleRules("Ice")
{
    public override Layer? Layer => Model.Layer.Background;

    public override BoardFlags RequiredFlags => BoardFlags.DontInitializeGraphics;

    public override BoardFlags ForbiddenFlags => Holding;

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        // The level of the template is the thickness, and only 1 and 2 exist.
        if (placed.FirstOrDefault(ice => ice.Item.Level is not (1 or 2)) is { } odd)
            throw odd.Fault($"\"{odd.Item.Name}\" is neither thin nor thick ice.");
    }
}

internal sealed class IglooRules() : ObstacleRules("Igloo")
{
    public override bool CanComeLate => false;

    public override BoardFlags RequiredFlags => Static | HitOnce;

    public override IEnumerable<string> RequiredComponents => ["BasicObstacle"];

    public override void Check(LevelContent level, IReadOnlyList<PlacedItem> placed)
    {
        // The ice of a blow adds to its goal, whatever the level asked for at first.
        int others = GoalCheck.GetChains(level).Count(goal => !level.With("Ice").Any(ice => ice.Item.Chain.Id == goal));
        // A goal for ice that is already placed isn't counted among the others, so a level with
        // the full number of goals passes if one of them is that ice.
        if (others >= LevelV2.MaxGoals)
            throw placed[0].Fault("There is no room for the goal of the igloo's ice.");
    }
}
