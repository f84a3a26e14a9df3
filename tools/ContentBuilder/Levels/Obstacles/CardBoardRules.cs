/*
 * Keeps cardboard on the foreground from the start of a level, with flags including those for slot
 * filling and bomb damage.
 */
using Tallbrook.Board.Model;

namespace Tallbrook.ContentBuilder.Levels;

internal sealed class CardBoardRules() : ObstacleRules("CardBoardObstacle")
{
    public override bool CanComeLate => false;

    public override Layer? Layer => Board.Model.Layer.Foreground;

    public override BoardFlags RequiredFlags => Static | HitOnce | BoardFlags.DisableSlotFill | BoardFlags.AllowReceiveBombDamageBelow;
}
