/*
 * Leads the player through mending demolished buildings, then on to a click on the received-attack
 * button. BeginTutorialAsync is the script: it blocks the screen, goes through the cards with the
 * base class's help, waits for the animations and hands over to LeadToRevenge. FindWork and Finish
 * tell the base class what needs mending and how it is mended. Validate deals with a run that was
 * cut short, and shares ChooseAttacker with the normal path, so that an opponent is selected
 * either way.
 */
using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Lets the player mend his first ruins, and sends him off to take revenge.</summary>
public sealed class BuildingRepairTutorial : UpgradeViewTutorialBase
{
    private const float PauseSeconds = 0.1f;

    [Designer]
    private TutorialText m_startText = new("Your city has been\n attacked! Let's <color=#EA0000>fix</color> it!", Vector2.Zero);

    [Designer]
    private TutorialText m_revengeText = new("Let's take <color=#EA0000>revenge!</color>", Vector2.Zero);

    public override MetaTutorialType TutorialType => MetaTutorialType.Repair;

    public override IEnumerator BeginTutorialAsync()
    {
        Manager.ShowEmpty();
        yield return null;
        MetaTutorialManager.PrepareForRevengeTutorial();
        Manager.IsTutorialActive = true;
        yield return LeadIntoView(m_startText, showLion: false);
        yield return LeadThroughCards();
        foreach (Building building in Targets)
            yield return View.GetInteractableBuildingButton(building.Details).WaitForAnimationEndCoroutine();
        View.Hide(false, true);
        // The wait is for the flag to fall: it ends once HasActivateAnimationCompleted reads false
        // after Hide.
        yield return WaitUntil(static () => !View.HasActivateAnimationCompleted);
        yield return new WaitSeconds(PauseSeconds);
        yield return LeadToRevenge();
    }

    /// <summary>The revenge still comes, with the player's next attack.</summary>
    public override void Validate()
    {
        if (WasInterrupted && IsTutorialLevel())
            ChooseAttacker();
        base.Validate();
    }

    /// <summary>
    /// A demolished building gives its repair price; null means that there is nothing to mend.
    /// </summary>
    protected override int? FindWork(Building building) => building.IsDemolished ? building.RepairActivity.GetRepairPrice() : null;

    protected override void Finish(BuildingDataSource building) => building.SetDemolishState(false);

    /// <summary>The revenge is for somebody whom the news name.</summary>
    private static void ChooseAttacker()
    {
        AttackDataManager data = AttackDataManager.Get();
        // First throws on an empty set, so an opponent is added beforehand when no revenge is
        // available.
        if (!data.IsRevengeAvailable())
            AttackManager.AddRandomOpponentToRevengeList();
        AttackDataManager.SelectedOpponentId = data.GetAttackableOpponents().Keys.First();
    }

    private IEnumerator LeadToRevenge()
    {
        ChooseAttacker();
        ReceivedAttackButton entry = DI.Resolve<ReceivedAttackButton>();
        // ArrowPosition is read once, further down, so the button must have stopped moving by
        // then. With no animator above it the loop ends at once.
        while (entry.SceneObject.GetComponentInParent<ButtonLayoutAnimator>() is { IsAnimating: true })
            yield return null;
        // The size goes in before Show, which uses the box's height to keep it in view.
        Manager.SetInfoBoxSize(new Vector2(700f, 275f));
        Manager.Show(entry.HighlightableButton.ArrowPosition, ArrowPointingDirection.Down, m_revengeText, showLion: false);
        entry.BringVfxToFront();
        entry.HighlightableButton.BringToFront();
        yield return entry.HighlightableButton.WaitForClickCoroutine(Manager);
        entry.HighlightableButton.SendToBack();
        entry.SendVfxToBack();
        // EndTutorial clears IsTutorialActive, so the flag is worked out again after it.
        EndTutorial(sendEvent: false);

        // Only the revenge ends this state. As a rule the click has begun it, and the overlay is its own by now.
        Manager.IsTutorialActive = MetaTutorialManager.Tutorials.Any(tutorial => tutorial is AttackTutorialBase && !tutorial.IsTutorialPlayed());
        if (!MetaTutorialManager.Tutorials.Any(tutorial => tutorial is AttackTutorialBase { IsPlaying: true }))
            Manager.Hide();
    }
}
