using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Shows the player a race that he has finished or others have won. Leaving its screen takes the prize and begins the next race.</summary>
public sealed class AttackRaceResultStep : ResultStep<AttackRaceView>, IEventHandler<AttackSessionCompleteAnimationCompletedEvent>
{
    private AttackRaceStartPopup m_next = null!;

    protected override bool HasResult => Race.HasResult();

    protected override string EventStart => Race.EventStartTimeString;

    protected override bool IsFollowedUp => base.IsFollowedUp || m_next.IsOpen || m_next.IsCanvasEnabled();

    private static AttackRaceManager Race => AttackRaceManager.Instance;

    public static void Add(Transform parent, AttackRaceStartPopup next) =>
        new SceneObject("Race result", parent).AddComponent<AttackRaceResultStep>(step => step.m_next = next);

    /// <summary>Whoever comes home from the attack that has won the race sees it at once.</summary>
    public void OnEventReceived(ref AttackSessionCompleteAnimationCompletedEvent evt)
    {
        if (CanExecuteSequence())
            HomeSequence.GoOn();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Listen();
    }
}
