/*
 * Accepts cardboard only from the start, on the foreground layer, with the flags of a fixed
 * obstacle.
 */
namespace Tallbrook.Board.Model.Levels;

internal sealed class CardBoardRules() : ObstacleRules("CardBoardObstacle")
{
    public override bool CanComeLate => false;

    public override Layer? Layer => Model.Layer.Foreground;

    public override BoardFlags RequiredFlags => Static | HitOnce | BoardFlags.DisableSlotFill | BoardFlags.AllowReceiveBombDamageBelow;
}
