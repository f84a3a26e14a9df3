using Tallbrook.Engine.Scene;

namespace Tallbrook.LiveOps;

/// <summary>Shows the player a race that he has finished or others have won. Leaving its screen takes the prize and begins the next race.</summary>
public sealed class AttackRaceResultStep : ResultStep<AttackRaceView>
{
    private AttackRaceStartPopup m_next = null!;

    protected override bool HasResult => Race.HasResult();

    protected override string EventStart => Race.EventStartTimeString;

    protected override bool IsFollowedUp => base.IsFollowedUp || m_next.IsOpen || m_next.IsCanvasEnabled();

    private static AttackRaceManager Race => AttackRaceManager.Instance;

    public static void Add(Transform parent, AttackRaceStartPopup next) =>
        new SceneObject("Race result", parent).AddComponent<AttackRaceResultStep>(step => step.m_next = next);
}
