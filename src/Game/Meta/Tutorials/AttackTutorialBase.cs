using System.Collections;
using System.Numerics;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;

namespace Tallbrook.Meta;

/// <summary>A tutorial that begins as the player sets out to attack, and gives him an opponent of its own.</summary>
public abstract class AttackTutorialBase : BuildingTutorialBase, IEventHandler<AttackSequenceStartEvent>
{
    protected static readonly TutorialText ShieldText = new(
        "<color=#EA0000>More shield</color> the city has,\n"
        + "<color=#EA0000>less</color> chance to land a <color=#EA0000>successful attack</color>!\n"
        + "Try to avoid them!",
        new Vector2(0f, -912f));

    /// <summary>Whether it is for the attack that begins now.</summary>
    protected virtual bool IsItsTurn => true;

    public override bool WillBlockAction() => false;

    public override void TryStartDynamicTutorial()
    {
        if (!IsTutorialPlayed())
            EventManager.Global.AddListener<AttackSequenceStartEvent>(this);
    }

    public override void Validate()
    {
        if (WasInterrupted)
            Abandon();
    }

    /// <summary>Counts it as played without its end. Its routine must not be running.</summary>
    public void Abandon()
    {
        IsPlaying = false;
        AttackDataManager.SelectOpponent(AttackDataManager.RandomOpponentId);
        EndTutorial(sendEvent: false);
    }

    public void OnEventReceived(ref AttackSequenceStartEvent evt)
    {
        if (!IsItsTurn)
            return;
        EventManager.Global.RemoveListener<AttackSequenceStartEvent>(this);
        if (!IsTutorialPlayed())
            PlayTutorial();
    }

    /// <summary>It must be the first step: the opponent is chosen as soon as the routine has begun.</summary>
    /// <param name="isSingleHit">The player gets no multiplier, and goes home after his hit.</param>
    protected static IEnumerator WaitForCards(bool isSingleHit)
    {
        Manager.IsTutorialActive = true;
        Manager.BlockButtonAttackButton = Manager.IsAutoExit = isSingleHit;
        Manager.ShowEmpty();
        Manager.CanSequenceContinue = false;
        return WaitUntil(static () => Manager.CanSequenceContinue);
    }
}
