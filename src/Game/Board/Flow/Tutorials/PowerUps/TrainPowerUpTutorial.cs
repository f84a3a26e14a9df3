/*
 * Teaches the train on a row whose cells all lie in the window and can be tapped.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

public sealed class TrainPowerUpTutorial : AimedPowerUpTutorial
{
    /// <summary>
    /// Y picks the row, so 2 on a board 9 wide gives slots 18 to 26; X only places the hand.
    /// </summary>
    [Designer]
    public SlotXY TargetRow { get; set; }

    public override SlotXY TargetCell => TargetRow;

    public override int PowerUpIndex => 1;

    public override PowerUpUIElement Button => TutorialView.TrainPowerUpButton;

    protected override bool OpensAllTargets => true;

    protected override IEnumerable<int> FindAdditionalTargets() => GetRow();

    protected override void ListenToPowerUp() => ListenTo<TrainPowerUpStateChangeEvent>();
}
