/*
 * Teaches the hydrant on a column whose cells all lie in the window and can be tapped.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

public sealed class HydrantPowerUpTutorial : AimedPowerUpTutorial
{
    /// <summary>
    /// X picks the column; Y only says where in it the hand points.
    /// </summary>
    [Designer]
    public SlotXY TargetColumn { get; set; }

    public override SlotXY TargetCell => TargetColumn;

    public override int PowerUpIndex => 2;

    public override PowerUpUIElement Button => TutorialView.HydrantPowerUpButton;

    protected override bool OpensAllTargets => true;

    protected override IEnumerable<int> FindAdditionalTargets() => GetColumn();

    protected override void ListenToPowerUp() => ListenTo<HydrantPowerUpStateChangeEvent>();
}
