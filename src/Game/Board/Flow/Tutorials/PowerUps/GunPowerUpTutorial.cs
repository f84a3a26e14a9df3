/*
 * Teaches the gun on one cell: the items of its whole row and column are lifted, but only the cell
 * itself can be tapped.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

public sealed class GunPowerUpTutorial : AimedPowerUpTutorial
{
    [Designer]
    public SlotXY Target { get; set; }

    public override SlotXY TargetCell => Target;

    public override int PowerUpIndex => 1;

    public override PowerUpUIElement Button => TutorialView.GunPowerUpButton;

    /// <summary>
    /// Start and finish then leave the button's tutorial mode alone.
    /// </summary>
    protected override bool UsesTutorialMode => false;

    protected override IEnumerable<int> FindAdditionalTargets() => GetColumn().Concat(GetRow());

    protected override void ListenToPowerUp() => ListenTo<GunPowerUpStateChangeEvent>();
}
