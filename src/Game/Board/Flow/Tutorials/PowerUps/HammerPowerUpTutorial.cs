/*
 * Teaches the hammer on one cell; as it names no additional targets, only that cell's items are
 * lifted and only that cell is enabled.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Flow;

public sealed class HammerPowerUpTutorial : AimedPowerUpTutorial
{
    [Designer]
    public SlotXY Target { get; set; }

    public override SlotXY TargetCell => Target;

    public override int PowerUpIndex => 0;

    public override PowerUpUIElement Button => TutorialView.HammerPowerUpButton;

    protected override void ListenToPowerUp() => ListenTo<HammerPowerUpStateChangeEvent>();
}
