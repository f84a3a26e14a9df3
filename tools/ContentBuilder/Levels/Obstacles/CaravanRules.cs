/*
 * Holds Caravan items to the static and hit-once flags and the BasicObstacle component.
 */
using Tallbrook.Board.Model;

namespace Tallbrook.ContentBuilder.Levels;

internal sealed class CaravanRules() : ObstacleRules("Caravan")
{
    public override BoardFlags RequiredFlags => Static | HitOnce;

    public override IEnumerable<string> RequiredComponents => ["BasicObstacle"];
}
