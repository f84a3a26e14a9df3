/*
 * Ties the use-button lesson to the zeplin, whose state event brings up the second text unless the
 * use button was clicked before.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Board.Flow;

public sealed class ZeplinPowerUpTutorial : UseButtonPowerUpTutorial
{
    public override int PowerUpIndex => 4;

    public override PowerUpUIElement Button => TutorialView.ZeplinPowerUpButton;

    public override Button UseButton => TutorialView.ZeplinUseButton;

    protected override void ListenToPowerUp() => ListenTo<ZeplinPowerUpStateChangeEvent>();
}
