/*
 * Runs the attack tutorial as one coroutine: it waits for the cards, explains the shields, asks
 * the player to choose a building, and then waits until the session's closing animation is over.
 * Two one-shot event handlers work beside it. The first attack marks the tutorial as started, and
 * the end of the animation sets m_isSessionComplete, which the coroutine polls. After that it
 * enters the attack info popup, ends the tutorial and selects the next opponent.
 */
using System.Collections;
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.Meta;

/// <summary>Explains shields, and leads through one attack that can't fail.</summary>
public sealed class RevengeTutorial : AttackTutorialBase, IEventHandler<BuildingAttackedEvent>, IEventHandler<AttackSessionCompleteAnimationCompletedEvent>
{
    private const float ShieldDim = 0.8f;

    [Designer]
    private TutorialText m_shieldIntroText = ShieldText;

    [Designer]
    private TutorialText m_attackInfoText = new("Choose a building to\n<color=#EA0000> ATTACK</color> and GET REWARDS!", new Vector2(0f, -912f));

    private bool m_isSessionComplete;

    public override MetaTutorialType TutorialType => MetaTutorialType.Attack;

    public override int StartStep => 5;

    public override bool SendStartEvent => false;

    public override IEnumerator BeginTutorialAsync()
    {
        yield return WaitForCards(isSingleHit: true);
        // Cleared before the listeners are added, so that a flag left from an earlier run can't
        // end the wait below at once.
        m_isSessionComplete = false;
        EventManager.Global.AddListener<BuildingAttackedEvent>(this);
        EventManager.Global.AddListener<AttackSessionCompleteAnimationCompletedEvent>(this);
        yield return IntroduceShields();
        yield return WaitUntil(() => m_isSessionComplete);

        UIStateManager.BeginParameterWrite();
        // TownInfoPopup reads this flag as it is shown, so it must be written before Enter. With
        // it set, closing such a popup doesn't open the popup's own view.
        UIStateManager.SetParameter(TownInfoPopup.IsFromTutorialKey, true);
        UIStatesDbConstants.AttackInfoPopup?.Enter();
        EndTutorial(sendEvent: true);
        Manager.OnTutorialComplete();
        AttackDataManager.SelectedOpponentId = MetaTutorialManager.MultiplierOpponentId;
    }

    public void OnEventReceived(ref BuildingAttackedEvent evt)
    {
        // Removes itself, so a second attack in the session doesn't start the tutorial again.
        EventManager.Global.RemoveListener<BuildingAttackedEvent>(this);
        SetTutorialStarted();
    }

    public void OnEventReceived(ref AttackSessionCompleteAnimationCompletedEvent evt)
    {
        EventManager.Global.RemoveListener<AttackSessionCompleteAnimationCompletedEvent>(this);
        m_isSessionComplete = true;
    }

    private IEnumerator IntroduceShields()
    {
        AttackUIManager raid = AttackUIManager.Get();
        Manager.SetBgImageOpaque(ShieldDim);
        Manager.SetInfoBoxSize(new Vector2(900f, 256f));
        Manager.Show(raid.ShieldPointArrowPositionIndicator.Position with { Z = 0f }, ArrowPointingDirection.Up, m_shieldIntroText, showLion: false);
        raid.BringOpponentInfoViewToFront();
        Manager.ShowTapToContinue();
        yield return UtilityFunctions.WaitForTapRoutine();

        Manager.Hide();
        SendStepEvent();
        raid.SendOpponentInfoViewToBack();
        Manager.SetInfoBoxSize(new Vector2(760f, 256f));
        Manager.Show(default, ArrowPointingDirection.None, m_attackInfoText, showLion: false);
        Manager.HideBgImage();
        // Puts a frame between the tap that closed the shield text and the next wait for a tap.
        yield return null;
        // Runs on the manager and isn't awaited, so BeginTutorialAsync goes on to wait for the
        // session while the text is still up.
        Manager.StartRoutine(UtilityFunctions.WaitForTapRoutine(Manager.Hide));
    }
}
