/*
 * Builds the popup that invites the player to a race and starts that race once it is on screen. A
 * start request opens it only if CanExecuteSequence agrees. OnShow then has the manager start the
 * event and sets the clock to the event's end. The button and the clock running out both lead to
 * ExitPopup, and neither undoes the start.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Announces a race. Seeing it is what starts the race.</summary>
public sealed class AttackRaceStartPopup : HomePopup, IEventHandler<AttackRaceEventStartRequest>
{
    private Clock m_clock = null!;

    private static AttackRaceManager Race => AttackRaceManager.Instance;

    public static AttackRaceStartPopup Add(Transform parent)
    {
        PopupKit kit = PopupKit.Framed(parent, "AttackRaceStartPopup", "Attack Race", Hue.Red);
        Transform pond = kit.Body.AddImage("race/pond", Vector2.Zero).Transform;
        AttackRaceEntry.AddBoat(pond, "race/boat_rival", new Vector2(-250f, 10f)).Transform.Parent!.LocalScale = new Vector3(0.9f);
        AttackRaceEntry.AddBoat(pond, "race/boat_own", new Vector2(90f, -10f)).Transform.Parent!.LocalScale = new Vector3(1.5f);
        Clock clock = Clock.Add(pond, new Vector2(0f, -230f), 220f);
        kit.Body.AddRect("Gap", Vector2.Zero, Vector2.Zero);
        kit.Body.AddParagraph($"Land {AttackRaceManager.ProgressionToComplete} attacks before your rivals do and win a prize!");
        kit.AddActionButton("Set sail!");
        return kit.Finish<AttackRaceStartPopup>(popup =>
        {
            popup.m_clock = clock;
            clock.RanOut += popup.ExitPopup;
        });
    }

    public static void TryStartEvent() => Race.OnEventStart().Forget();

    /// <summary>
    /// All three conditions must hold. With a threshold of 35, a highest level of 34 is refused and
    /// 35 passes.
    /// </summary>
    public override bool CanExecuteSequence() =>
        Race.IsEnabled && UserInventory.Default.MaxReachedLevelValue >= Race.StartLevelThreshold && Race.CanStartEvent();

    public void OnEventReceived(ref AttackRaceEventStartRequest evt)
    {
        // A request that comes at a wrong moment is dropped, not kept for later.
        if (CanExecuteSequence())
            ExecuteSequenceAsync().Forget();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Listen<AttackRaceEventStartRequest>();
    }

    protected override void OnShow()
    {
        base.OnShow();
        TryStartEvent();
        // TryStartEvent doesn't wait for the start to finish, so CurrentEvent has to be set before
        // OnEventStart first waits; otherwise this line fails on null.
        Race.CurrentEvent!.GetDates(out _, out DateTime end);
        m_clock.SetEndDate(end);
        Kit.Play("race/horn");
    }

    protected override void OnActionButtonClicked()
    {
        base.OnActionButtonClicked();
        ExitPopup();
    }
}
