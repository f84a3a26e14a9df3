/*
 * Keeps two kinds of goal item on the default layer and free to fall. CanComeLate stays true, so
 * they may also be spawned or created during play.
 */
namespace Tallbrook.Board.Model.Levels;

/// <summary>For goal items that fall like colours.</summary>
internal abstract class FallingGoalRules(string component) : ObstacleRules(component)
{
    public override Layer? Layer => Model.Layer.Default;

    public override BoardFlags ForbiddenFlags => BoardFlags.DisableSelfFall;

    public override IEnumerable<string> RequiredComponents => ["MultiLevelProppellerPriority"];
}

internal sealed class TurtleRules() : FallingGoalRules("Turtle");

internal sealed class ConvertOnCascadeRules() : FallingGoalRules("ConvertOnCascade");
