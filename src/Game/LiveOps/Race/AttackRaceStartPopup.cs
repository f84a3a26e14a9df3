using System.Numerics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.LiveOps.Events;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Announces a race. Seeing it is what starts the race.</summary>
public sealed class AttackRaceStartPopup : Popup, IBlockSequence, IEventHandler<AttackRaceEventStartRequest>
{
    private Sequence m_sequence = null!;
    private Clock m_clock = null!;

    private static AttackRaceManager Race => AttackRaceManager.Instance;

    public static AttackRaceStartPopup Add(Transform parent, Sequence steps)
    {
        PopupKit kit = PopupKit.Framed(parent, "AttackRaceStartPopup", "Attack Race", Hue.Red);
        Transform pond = kit.Body.AddImage("race/pond", Vector2.Zero).Transform;
        AttackRaceEntry.AddBoat(pond, "race/boat_rival", new Vector2(-250f, 10f)).Transform.Parent!.LocalScale = new Vector3(0.9f);
        AttackRaceEntry.AddBoat(pond, "race/boat_own", new Vector2(90f, -10f)).Transform.Parent!.LocalScale = new Vector3(1.5f);
        Clock clock = Clock.Add(pond, new Vector2(0f, -230f), 220f);
        kit.Body.AddRect("Gap", Vector2.Zero, Vector2.Zero);
        kit.Body.AddParagraph($"Land {AttackRaceManager.ProgressionToComplete} attacks before your rivals do and win a prize!");
        kit.AddActionButton("Set sail!");
        return kit.Finish<AttackRaceStartPopup>(popup => (popup.m_sequence, popup.m_clock) = (steps, clock));
    }

    public static void TryStartEvent() => Race.OnEventStart().Forget();

    public bool CanExecuteSequence() => Race.IsEnabled && Variable.GetValue("Int_MaxReachedLevel", 0) >= Race.StartLevelThreshold && Race.CanStartEvent();

    public bool WillExecuteBlockAction() => CanExecuteSequence();

    public void CollectAllSequenceRewards()
    {
    }

    /// <summary>Waits for the player, or the next steps would play behind the popup and keep him from closing it.</summary>
    public async Promise ExecuteSequenceAsync()
    {
        using ScreenHold hold = new ScreenHold().UnblockInput();
        EnterPopup();
        await Promise.WaitUntil(() => !this.Exists() || !IsOpen);
    }

    public void OnEventReceived(ref AttackRaceEventStartRequest evt)
    {
        if (CanExecuteSequence())
            ExecuteSequenceAsync().Forget();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        m_sequence.AddChildRuntime(this);
        this.Listen<AttackRaceEventStartRequest>();
    }

    protected override void OnShow()
    {
        base.OnShow();
        TryStartEvent();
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
