namespace Tallbrook.Board.Model.Levels;

internal sealed class IvyRules() : ObstacleRules("Ivy")
{
    public override bool CanComeLate => false;

    public override Layer? Layer => Model.Layer.Overlay;

    public override BoardFlags RequiredFlags => BoardFlags.DisableBombDamageDestroy;

    /// <summary>It never leaves, so it can't be a goal or shield what lies below.</summary>
    public override BoardFlags ForbiddenFlags =>
        Holding | BoardFlags.PotentialGoal | BoardFlags.DisableReceiveBombDamage | BoardFlags.DisableReceiveLinkDamage;
}
