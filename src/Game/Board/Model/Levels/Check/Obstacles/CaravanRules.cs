/*
 * Asks for caravans that stay in place and have the BasicObstacle component.
 */
namespace Tallbrook.Board.Model.Levels;

internal sealed class CaravanRules() : ObstacleRules("Caravan")
{
    public override BoardFlags RequiredFlags => Static | HitOnce;

    public override IEnumerable<string> RequiredComponents => ["BasicObstacle"];
}
