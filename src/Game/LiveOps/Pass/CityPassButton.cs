/*
 * Puts the running pass on a medallion at home, with a ring for the current step, a countdown and
 * a badge of unclaimed rewards. The button adds itself to the given Sequence, which can ask it
 * whether it has work and let it run. A run plays the points between ButtonProgress and
 * InGameProgress in CityPassSavedData, marks them as shown and then tries to end the event.
 * Started and loaded events and the closing of the pass view redraw the button from the saved
 * state; the ended event hides it.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The way to the pass, and the step at home that starts its cycles, brings in its points and ends it.</summary>
public sealed class CityPassButton : Component, IBlockSequence,
    IEventHandler<CityPassEventStartedEvent>, IEventHandler<CityPassEventEndedEvent>, IEventHandler<CityPassEventLoadedEvent>
{
    /// <summary>
    /// Seconds the ring takes to reach its new fill.
    /// </summary>
    private const float FillSeconds = 0.3f;
    private const float SecondsBetweenIcons = 0.125f;

    private readonly VibrationPreset m_vibration = EngineHost.Current.Assets.Get<VibrationPreset>("rewards/vibration");

    /// <summary>
    /// The sequence that OnCreated joins. The callback in Add has to set it before OnCreated runs.
    /// </summary>
    private Sequence m_sequence = null!;
    private Clock m_timer = null!;
    private UiText m_unclaimedRewardCountText = null!;
    private UiImage m_fillImage = null!;
    private UiImage m_icon = null!;
    private IconAnimator m_iconTarget = null!;
    private X2RewardAnimation m_x2RewardAnimation = null!;
    private ParticleImage m_stepCompletedEffect = null!;
    private Transform m_animStartTarget = null!;

    private static CityPassManager Pass => CityPassManager.Instance;

    public static CityPassButton Add(Transform column, Sequence steps)
    {
        SoundingButton medallion = column.AddMedallion("ui/key", "violet");
        Transform at = medallion.Transform;
        medallion.Clicked.Add(OnButtonClick);
        return medallion.SceneObject.AddComponent<CityPassButton>(button =>
        {
            (button.m_sequence, button.m_icon, button.m_iconTarget) = (steps, medallion.Icon!, IconAnimator.Add(medallion.Icon!));
            button.m_fillImage = at.AddIcon("pass/ring", 152f);
            button.m_fillImage.Kind = ImageKind.FilledRadially;
            button.m_timer = Clock.Add(at, new Vector2(0f, -88f), 170f);
            button.m_timer.UseUtc = true;
            button.m_unclaimedRewardCountText = at.AddBadge("", Hue.Red, new Vector2(-58f, 58f));
            button.m_stepCompletedEffect = at.AddParticles("rewards/burst");
            // Icons set out from here, to the left of the medallion, and the show of doubled
            // points hangs on the same place.
            button.m_animStartTarget = at.AddRect("Start", new Vector2(-330f, -60f), Vector2.Zero);
            button.m_x2RewardAnimation = X2RewardAnimation.Add(button.m_animStartTarget);
        });
    }

    public static void OnButtonClick()
    {
        // Taps are ignored while no view is bound.
        if (DI.TryResolve<CityPassView>(out CityPassView? view))
            view.Show(noRefresh: false);
    }

    /// <summary>The stretch that the ring shows: a step, or beyond the last one a step of the bank.</summary>
    public static int GetRequiredProgressNoAnim(int progress, CityPassManager manager, out int stepStart)
    {
        // A step that is already complete at this progress means the points lie beyond the last
        // step, in the bank. With 215 points, 15 of them in the current bank step, the stretch
        // starts at 200.
        CityPassStep step = manager.GetStep(manager.GetStepIndex(progress));
        bool isBank = step.IsCompleted(progress);
        stepStart = isBank ? progress - CityPassPremiumBank.GetBankCurrentStepProgress(progress) : step.StartProgress;
        return isBank ? CityPassPremiumBank.StepRequiredProgress : step.RequiredProgress;
    }

    /// <summary>
    /// The order matters: the first call may start an event that the checks after it need. With a
    /// full bank, points are no reason to run, but an event due to end still is.
    /// </summary>
    public bool CanExecuteSequence() => WillExecuteBlockAction() || (CityPassManager.IsEventEnabled && Pass.HasActiveEvent()
        && !CityPassPremiumBank.IsFull(CityPassManager.ShownProgress) && CityPassSavedData.InGameProgress >= CityPassSavedData.ButtonProgress);

    public bool WillExecuteBlockAction()
    {
        // Asking has an effect: a new event may start here, before the state is read.
        Pass.TryStartEvent();
        return CityPassManager.IsEventEnabled && Pass.HasActiveEvent() && Pass.CanEndEvent();
    }

    /// <summary>
    /// From here on the two counts agree, and a later run has nothing to play until more points are
    /// earned.
    /// </summary>
    public void CollectAllSequenceRewards() => CityPassSavedData.ButtonProgress = CityPassSavedData.InGameProgress;

    public async Promise ExecuteSequenceAsync()
    {
        // Points are skipped when the event can already end. The two values are read before the
        // animation, which raises the first at its end.
        if (CityPassSavedData.ButtonProgress < CityPassSavedData.InGameProgress && !Pass.CanEndEvent())
            await PlayProgressAnimationAsync(CityPassSavedData.ButtonProgress, CityPassSavedData.InGameProgress);
        // Tried on each run, also after an animation, during which the event may have run out.
        Pass.TryEndEvent();
    }

    public void RefreshVisuals()
    {
        // Brings the key back after a completed step has put a gift in its place.
        m_icon.Sprite = Kit.GetSprite("ui/key");
        RefreshButtonVisibility();
        RefreshUnclaimedRewardCount();
        // Without an active event there is neither a step to measure nor an end date, so the ring
        // and the countdown keep what they had.
        if (!Pass.HasActiveEvent())
            return;

        int required = GetRequiredProgressNoAnim(CityPassSavedData.ButtonProgress, Pass, out int start);
        // The share of the current stretch: 25 points in a step from 20 that needs 10 fill (25 -
        // 20) / 10 = 0.5. The cast keeps the division from dropping the fraction.
        m_fillImage.FillAmount = (float)(CityPassSavedData.ButtonProgress - start) / required;
        Pass.ActiveEvent!.GetDates(out _, out DateTime end);
        m_timer.SetEndDate(end);
    }

    /// <summary>
    /// Hides the button as soon as the event can end, even if no ended event has come yet.
    /// </summary>
    public void RefreshButtonVisibility() => SceneObject.SetActive(Pass.HasActiveEvent() && !Pass.CanEndEvent());

    public void RefreshUnclaimedRewardCount()
    {
        // Counts by the points the button has shown, so rewards do not appear on the badge before
        // their points have landed. At zero the whole badge is hidden, not just its text.
        int count = Pass.HasActiveEvent() ? Pass.GetUnclaimedRewardCount(useButtonProgress: true) : 0;
        m_unclaimedRewardCountText.Text = $"{count}";
        m_unclaimedRewardCountText.Transform.Parent!.SceneObject.SetActive(count > 0);
    }

    public void OnEventReceived(ref CityPassEventStartedEvent evt) => RefreshVisuals();

    public void OnEventReceived(ref CityPassEventEndedEvent evt) => SceneObject.SetActive(false);

    public void OnEventReceived(ref CityPassEventLoadedEvent evt) => RefreshVisuals();

    protected override void OnCreated()
    {
        m_sequence.AddChildRuntime(this);
        // Listening lasts from creation to destruction rather than while enabled: a hidden button
        // must still hear the started event that shows it again.
        EventManager.Global.AddListener<CityPassEventStartedEvent>(this);
        EventManager.Global.AddListener<CityPassEventEndedEvent>(this);
        EventManager.Global.AddListener<CityPassEventLoadedEvent>(this);
        CityPassView.OnClose += RefreshVisuals;
    }

    protected override void OnEnabled()
    {
        // On the first start the manager may come later; it then says that it has loaded.
        if (CityPassManager.HasInstance())
            RefreshVisuals();
    }

    protected override void OnDestroyed()
    {
        EventManager.Global.RemoveListener<CityPassEventStartedEvent>(this);
        EventManager.Global.RemoveListener<CityPassEventEndedEvent>(this);
        EventManager.Global.RemoveListener<CityPassEventLoadedEvent>(this);
        // The event is static, so a handler left on it would keep the destroyed button alive and
        // call it when the view closes.
        CityPassView.OnClose -= RefreshVisuals;
    }

    private async Promise PlayProgressAnimationAsync(int buttonProgress, int inGameProgress)
    {
        // Measured at the old progress, so the ring completes the step it shows instead of jumping
        // to the next one.
        int required = GetRequiredProgressNoAnim(buttonProgress, Pass, out int start);
        if (Pass.Has2xReward)
        {
            // Not awaited: the doubling plays on while the icons follow 0.2 seconds later.
            m_x2RewardAnimation.PlayAnimation(inGameProgress - buttonProgress).Forget();
            await Promise.Wait(0.2f);
        }

        await PlayEventIconsAnimation(inGameProgress - buttonProgress);
        // The fill stops at a full ring. From a start of 20 with 10 needed, 32 points would be 12
        // / 10 = 1.2 and become 1.
        await m_fillImage.JTFillAmount(Math.Min(1f, (float)(inGameProgress - start) / required), FillSeconds, JTEase.OutQuad).ToPromise();
        // Must precede the feedback, which counts the badge from the button's progress.
        CollectAllSequenceRewards();
        if (inGameProgress - start >= required)
            PlayStepCompleteFeedback();
    }

    private async Promise PlayEventIconsAnimation(int count)
    {
        float flightSeconds = 0f;
        // One icon flies for each point, 0.125 seconds apart, so 16 points take 2 seconds to
        // launch. The row breaks off when the button stops running.
        for (int launched = 0; launched < count && IsRunning; launched++)
        {
            PoolObject rented = EventIconCollectAnimation.Template.RentBelow(m_animStartTarget);
            // Several icons are scattered so that they do not cover each other. Whole numbers are
            // drawn and divided by 100: a draw of 37 shifts by 0.37 units.
            if (count > 1)
                rented.Transform.Position += new Vector3(RandomCache.Next(-100, 101), RandomCache.Next(-100, 101), 0f) / 100f;
            EventIconCollectAnimation icon = (EventIconCollectAnimation)rented.CustomReference!;
            icon.SetPoolObject(rented);
            icon.SetIcon(Kit.GetSprite("ui/key"));
            icon.SetTarget(m_iconTarget, isLeft: false);
            icon.SetPlayVfx(true);
            icon.SetOnIconScaleAnimationPlayed(() => NorbelVibration.Vibrate(m_vibration));
            icon.SetCanvasSorting(isFront: true, sortingOrder: CanvasOrder.Bars + 4);
            // The position must not be reset, or the scatter above would be lost.
            icon.PlayAnimation(resetPosition: false);
            flightSeconds = icon.GetDuration();
            await Promise.Wait(SecondsBetweenIcons);
        }

        // The duration is the last icon's, so the ring starts to fill after it has landed.
        await Promise.Wait(flightSeconds + 0.1f);
    }

    private void PlayStepCompleteFeedback()
    {
        m_stepCompletedEffect.Play();
        Transform.JTScale(new Vector3(0.9f), 0.1f, JTEase.OutQuad).SetLoops(TweenLoopType.Yoyo, 1);
        // The gift remains until the next RefreshVisuals.
        m_icon.Sprite = Kit.GetSprite("ui/gift");
        NorbelVibration.Vibrate(m_vibration);
        RefreshUnclaimedRewardCount();
    }
}
