/*
 * Drives the collecting bar, both at home and in the start popup. Loading or starting an event, or
 * enabling the object, leads to TrySetupZivavavBar, which fills the bar or hides it. Animate plays
 * the gain step by step, then saves progress and owed rewards, pays them, and ends the event if it
 * is finished or expired. The end shrinks the bar and sends ZivavavCompletedEvent, on which
 * listening bars hide themselves.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.LiveOps.Events;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Shows the bar while an event is on, lets it run through what a level has brought, and pays the finished steps.</summary>
public sealed class ZivavavProgressAnimator :
    Component,
    IEventHandler<ZivavavEventsLoadedEvent>,
    IEventHandler<ZivavavEventStartedEvent>,
    IEventHandler<ZivavavCompletedEvent>
{
    /// <summary>The home screen waits for the bar, so more steps share the time of these.</summary>
    private const float MostStepsAtFullLength = 2f;

    private readonly ZivavavSettings m_settings = EngineHost.Current.Assets.Get<ZivavavSettings>("events/zivavav_settings");

    private SceneObject m_exampleSign = null!;
    /// <summary>
    /// Valid while the bar shrinks at the end; the click handler reads it.
    /// </summary>
    private TweenHandle m_exitHandle;
    /// <summary>
    /// Set around SetActive(true), which can call OnEnabled. Without it the setup would run inside
    /// itself, and UseDefaultProgress could be overwritten halfway.
    /// </summary>
    private bool m_isSettingUp;

    public ZivavavProgressBar ProgressBar { get; private set; } = null!;

    /// <summary>Whether it shows an example in place of an empty bar when the event is introduced.</summary>
    public bool CanUseDefaultProgress { get; set; }

    /// <summary>
    /// Chosen when an event starts or the object is enabled, and read by the setup that follows.
    /// </summary>
    public bool UseDefaultProgress { get; private set; }

    /// <param name="isInPopup">The bar at home is a button; the one in the popup begins with an example.</param>
    public static ZivavavProgressAnimator Add(Transform parent, bool isInPopup)
    {
        RectTransform root = parent.AddRect("Collecting bar", Vector2.Zero, new Vector2(700f, 130f));
        // Stays null in the popup, so no click handler is added there.
        Button? button = null;
        if (!isInPopup)
        {
            root.SceneObject.AddComponent<UiImage>(static area => area.Color = default);
            button = root.AsButton();
        }

        ZivavavProgressBar bar = ZivavavProgressBar.Add(root);
        // The setup uses the bar and the example sign without null checks, so they are assigned in
        // this callback.
        return root.SceneObject.AddComponent<ZivavavProgressAnimator>(animator =>
        {
            animator.ProgressBar = bar;
            animator.CanUseDefaultProgress = isInPopup;
            animator.m_exampleSign = root.AddText("For example", TextLook.Small, new Vector2(0f, 58f)).SceneObject;
            button?.Clicked.Add(animator.OnDetailsOpenButtonClicked);
        });
    }

    public void OnDetailsOpenButtonClicked()
    {
        // A bar on its way out is about to end its event. The card would begin the next one, and that would end instead.
        if (!m_exitHandle.IsValid)
            DI.Resolve<MainZivavavController>().OpenCard();
    }

    /// <summary>
    /// Can be called repeatedly. It hides the bar unless there is a controller, an active event and
    /// a start popup that has been shown.
    /// </summary>
    public void TrySetupZivavavBar()
    {
        if (!DI.TryResolve(out MainZivavavController? controller) || controller is not { IsStartPopupShown: true, ActiveEvent: { } active })
        {
            SceneObject.SetActive(false);
            return;
        }

        // With the example on, Initialize leaves the fill alone, and the default 47 of 100 is
        // shown instead of the real progress.
        ProgressBar.Initialize(active, controller, UseDefaultProgress);
        if (UseDefaultProgress)
            ProgressBar.Fill.Show(m_settings.DefaultProgress, m_settings.DefaultMaxProgress);
        m_exampleSign.SetActive(UseDefaultProgress);
        m_isSettingUp = true;
        SceneObject.SetActive(true);
        m_isSettingUp = false;
    }

    /// <summary>Also stores the progress as shown, in one write with the rewards that it has earned.</summary>
    public async Promise Animate(ZivavavEvent activeEvent, int currentProgress, int inGameProgress)
    {
        // Both amounts are totals over the whole event. The cap keeps a gain beyond the last step
        // from being shown or saved.
        inGameProgress = Math.Min(inGameProgress, activeEvent.GetMaxProgress());
        (List<Reward> singles, List<Reward> chests) = ([], []);
        int first = activeEvent.GetStepIndex(currentProgress);
        int[] targets = [.. activeEvent.Steps.Select(static step => step.TargetAmount)];
        // The bar counts from the start of its step: a total of 130 in a step that starts at 100
        // shows 30.
        int shown = currentProgress - activeEvent.Steps[first].StartProgress;
        List<LadderSegment> climb = StepLadder.Climb(targets, first, shown, inGameProgress - currentProgress);
        // One or two segments run at full length. Four give 2 / 4 = 0.5, so each fill takes 0.25
        // seconds and all of them together 1 second, as two would. An empty climb divides by zero,
        // which is infinity for a float, and Min makes it 1.
        float pace = Math.Min(1f, MostStepsAtFullLength / climb.Count);
        ProgressBar.Fill.ProgressDuration = ZivavavProgressBar.FillSeconds * pace;
        foreach (LadderSegment segment in climb)
        {
            ProgressBar.Fill.Show(segment.To, segment.Required, animated: true);
            await ProgressBar.Fill.ProgressHandle;
            // Rewards belong to steps finished by points of this climb. A segment without points
            // ends the loop before anything is paid.
            if (!segment.IsFinished || segment.Points == 0)
                break;
            // A step with more than one reward is paid from a chest, the others together without
            // one.
            ZivavavStep step = activeEvent.Steps[segment.Step];
            (step.Rewards.Length > 1 ? chests : singles).AddRange(step.Rewards);
            await FinishStep(activeEvent, step, pace);
        }

        // Nothing is saved before the climb has ended, so an interrupted climb leaves the old
        // progress and records no reward. There is no await between the two writes, and both come
        // before the first popup.
        ZivavavSave.Progress.Value = inGameProgress;
        PendingRewards owed = ZivavavSave.Owed;
        owed.Save([.. singles, .. chests]);
        await Pay(owed, singles, ChestType.None);
        await Pay(owed, chests, ChestType.GiftboxBlue);
        // An event that is both finished and expired is reported as finished.
        bool isFinished = !activeEvent.HasNextStep(inGameProgress);
        if (isFinished || activeEvent.IsExpired())
            await OnZivavavCompleted(wasExpired: !isFinished);
    }

    public async Promise OnZivavavCompleted(bool wasExpired)
    {
        // The handle is stored before the wait, so clicks are refused while the bar shrinks. The
        // completed event follows afterwards, because its handler hides the bar at once.
        await (m_exitHandle = Transform.JTScale(Vector3.Zero, m_settings.ProgressBarScaleDownDuration, m_settings.ProgressBarScaleDownEase));
        EventManager.Global.SendEvent(new ZivavavCompletedEvent(wasExpired));
    }

    public void OnEventReceived(ref ZivavavEventsLoadedEvent evt) => TrySetupZivavavBar();

    public void OnEventReceived(ref ZivavavEventStartedEvent evt)
    {
        // The last event left the bar, and perhaps the reward icon, at scale zero.
        Transform.LocalScale = ProgressBar.RewardIcon.Transform.LocalScale = Vector3.One;
        UseDefaultProgress = CanUseDefaultProgress;
        TrySetupZivavavBar();
    }

    public void OnEventReceived(ref ZivavavCompletedEvent evt) => SceneObject.SetActive(false);

    protected override void OnCreated()
    {
        // TrySetupZivavavBar may hide the bar, and the loaded and started events are what bring it
        // back.
        this.Listen<ZivavavEventsLoadedEvent>();
        this.Listen<ZivavavEventStartedEvent>();
        this.Listen<ZivavavCompletedEvent>();
    }

    protected override void OnEnabled()
    {
        if (m_isSettingUp)
            return;
        // The example is for a player who hasn't seen the start popup yet.
        UseDefaultProgress = CanUseDefaultProgress && !ZivavavSave.StartPopupShown.Value;
        TrySetupZivavavBar();
    }

    /// <summary>The popup keeps a list of its own, which reaches the disk together with the shortened one.</summary>
    private static async Promise Pay(PendingRewards owed, List<Reward> rewards, ChestType chest)
    {
        // An empty list opens no popup. The screen hold below lasts until the method returns,
        // including the time that the gift box is open.
        if (rewards.Count == 0)
            return;
        using ScreenHold hold = new ScreenHold().SetBlockable(true);
        if (DI.TryResolve(out MainRewardController? flights))
            await flights!.WaitForRewardCollectAnimations();
        // Keep this directly before OpenAsync. A wait in between would leave a time in which
        // neither list holds the rewards.
        rewards.ForEach(owed.StrikeOff);
        await GiftBox.OpenAsync(rewards, "Rewards!", chest);
    }

    /// <param name="pace">What its movements take of their full length.</param>
    private async Promise FinishStep(ZivavavEvent activeEvent, ZivavavStep step, float pace)
    {
        EventManager.Global.SendEvent(new ZivavavStepCompletedEvent(step));
        NorbelVibration.Vibrate(m_settings.StepCompletedVibration);
        Kit.Play("rewards/appear");
        Transform icon = ProgressBar.RewardIcon.Transform;
        await icon.JTScale(Vector3.Zero, m_settings.ScaleDownDuration * pace, m_settings.ScaleDownEase);
        // After the last step the icon stays at scale zero, until the next
        // ZivavavEventStartedEvent restores it.
        if (!activeEvent.HasNextStep(step.EndProgress))
            return;
        // A step's end is the start of the next, so looking up EndProgress gives the following
        // step, shown from 0.
        ZivavavStep next = activeEvent.GetStep(step.EndProgress);
        ProgressBar.ShowRewards(next.Rewards);
        ProgressBar.Fill.Show(0, next.TargetAmount);
        // Not awaited, so the next fill can start while the new reward grows.
        icon.JTScale(Vector3.One, m_settings.ScaleUpDuration * pace, m_settings.ScaleUpEase);
    }
}
