/*
 * Shows the player the multiplier button with an arrow and a text, and waits for a tap. The base
 * class starts the routine when an attack sequence begins and IsItsTurn allows it, which needs the
 * Attack tutorial to have been played.
 */
using System.Collections;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Meta;

/// <summary>Points out the multiplier, in the first attack after the revenge.</summary>
public sealed class AttackMultiplierTutorial : AttackTutorialBase
{
    [Designer]
    private TutorialText m_infoText = ShieldText;

    [Designer]
    private float m_arrowOpenOnAttackButtonDelay = 0.05f;

    [Designer]
    private float m_tapListenStartDelay = 1.1f;

    public override MetaTutorialType TutorialType => MetaTutorialType.AttackMultiplier;

    /// <summary>With an attack meter there is no multiplier to point at, and the meter may have come since the start.</summary>
    protected override bool IsItsTurn => IsRevengePlayed && !AttackDataManager.AttackProgressModeEnabled;

    private static bool IsRevengePlayed => MetaTutorialManager.IsTutorialPlayed(MetaTutorialType.Attack);

    public override bool CanStartTutorial() =>
        !AttackDataManager.AttackProgressModeEnabled && MetaTutorialManager.TryGet(out _) && !IsRevengePlayed && base.CanStartTutorial();

    public override IEnumerator BeginTutorialAsync()
    {
        // False leaves the attack button unblocked and the automatic exit off.
        yield return WaitForCards(isSingleHit: false);
        yield return new WaitSeconds(m_arrowOpenOnAttackButtonDelay);
        HighlightableButton multiplier = AttackUIManager.Get().HighlightableMultiplierButton;
        multiplier.BringToFront();
        Manager.Show(multiplier.ArrowPosition, ArrowPointingDirection.Down, m_infoText, showLion: false);
        SetTutorialStarted();
        // Taps count only after this pause, so one made as the text appears cannot dismiss it
        // unread.
        yield return new WaitSeconds(m_tapListenStartDelay);
        yield return UtilityFunctions.WaitForTapRoutine();
        // The button and the overlay are restored before the tutorial is ended and the manager
        // told.
        multiplier.SendToBack();
        Manager.Hide();
        EndTutorial(sendEvent: true);
        Manager.OnTutorialComplete();
    }
}
