/*
 * Ties the use-button lesson to the cauldron: the lesson counts and refills the stock at its bar
 * index and moves on with its state event.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.PowerUps;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Board.Flow;

public sealed class CauldronPowerUpTutorial : UseButtonPowerUpTutorial
{
    public override int PowerUpIndex => PowerUp_Cauldron.BarIndex;

    public override PowerUpUIElement Button => TutorialView.CauldronPowerUpButton;

    public override Button UseButton => TutorialView.CauldronUseButton;

    protected override void ListenToPowerUp() => ListenTo<CauldronPowerUpStateChangeEvent>();
}
