/*
 * Runs the show for the steps of the list. The inherited climb fills the bar stretch by stretch
 * and calls FinishStep for each full one, which celebrates, reports the step and prepares the bar
 * for the next. If any step was finished, a single closing sequence follows: a key flies to the
 * lock, the line shrinks, list and separator move to the new place, and line and lock come back.
 * SetCurrentProgress puts everything at that place without animation. UIProgress, raised by the
 * climb, decides where the separator goes.
 */
using System.Collections;
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Fills step after step, then unlocks the separator between reached and unreached steps and moves it down the list.</summary>
public sealed class CityPassStepProgressAnimator : CityPassProgressAnimator
{
    /// <summary>
    /// Time given to the opening lock before the line begins to shrink.
    /// </summary>
    private const float UnlockSeconds = 0.65f;
    private const float SecondsAfterFadeOut = 0.4f;
    private const float SecondsBeforeFadeIn = 0.2f;

    /// <summary>From the top of the list to the middle of the last step that is reached.</summary>
    private const float RowsAbove = 1.25f;

    private readonly CityPassScrollSettings m_settings = EngineHost.Current.Assets.Get<CityPassScrollSettings>("pass/scroll");

    private CityPassView m_view = null!;
    private RectTransform m_progressSeparatorParentTransform = null!;
    private AnimationGroup m_progressSeparatorAnimation = null!;
    private AnimatedLock m_separatorLockAnimator = null!;
    private ParticleImage[] m_separatorMoveVfx = [];
    /// <summary>
    /// Set by FinishStep and read once the climb is over, so that several finished steps lead to
    /// one move of the separator.
    /// </summary>
    private bool m_didCompleteAnyStep;

    /// <summary>Its place counts from the top of the list's content.</summary>
    public RectTransform Separator { get; private set; } = null!;

    /// <summary>Holds the lock on the separator, and scales it.</summary>
    public Transform Lock { get; private set; } = null!;

    private static CityPassManager Pass => CityPassManager.Instance;

    private RectTransform Content => m_view.Content;

    public static CityPassStepProgressAnimator Add(CityPassView view, CityPassProgressBar bar)
    {
        // Kept outside the layout, so that the rows don't push it about, and pinned to the top, so
        // that places further down have a more negative Y.
        RectTransform parent = view.Content.AddRect("Separator parent", Vector2.Zero, new Vector2(0f, 100f)).OutsideLayout().Pin(Alignment.Top);
        RectTransform separator = parent.AddRect("Separator", Vector2.Zero, Vector2.Zero);
        Transform line = separator.AddImage("pass/separator", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, 18f)).Transform;
        LocalScaleAnimation shrink = separator.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            // The animation scales the line alone. Lock and trails are its siblings and keep their
            // size, which is why the closing sequence scales the lock itself.
            a.Target = line;
            a.InitialState = true;
            a.SetIn(Vector3.One, 0.4f, JTEase.OutCubic);
            a.SetOut(new Vector3(0f, 1f, 1f), 0.4f, JTEase.InCubic);
        });
        return view.Content.SceneObject.AddComponent<CityPassStepProgressAnimator>(animator =>
        {
            animator.m_view = view;
            animator.ProgressBar = bar;
            animator.Separator = separator;
            animator.m_progressSeparatorParentTransform = parent;
            animator.m_progressSeparatorAnimation = separator.SceneObject.AddComponent<AnimationGroup>(group =>
            {
                group.Animations = [shrink];
                group.InitialState = true;
            });
            // Five trails side by side, at -440, -220, 0, 220 and 440.
            animator.m_separatorMoveVfx = [.. Enumerable.Range(-2, 5).Select(place => separator.AddParticles("pass/trail", new Vector2(place * 220f, 0f)))];
            animator.Lock = separator.AddRect("Lock", Vector2.Zero, Vector2.Zero);
            animator.m_separatorLockAnimator = AnimatedLock.Add(animator.Lock);
        });
    }

    public override void SetCurrentProgress()
    {
        m_progressSeparatorParentTransform.SceneObject.SetActive(!Pass.IsLastStepCompleted(CityPassManager.ShownProgress));
        SetScrollPosition(Pass.GetStepIndex(CityPassSavedData.UIProgress), out _, animate: false);

        // The last show may have been cut short.
        m_progressSeparatorAnimation.KillActiveTweens();
        m_progressSeparatorAnimation.SetState(true);
        Lock.LocalScale = Vector3.One;
    }

    /// <param name="index">Of the step that is being filled.</param>
    /// <param name="duration">How long the move takes.</param>
    public void SetScrollPosition(int index, out float duration, bool animate)
    {
        List<CityPassRewardStepView> rows = m_view.RewardSteps;
        bool isLastIndex = index == rows.Count - 1 && Pass.IsLastStepCompleted(CityPassManager.ShownProgress);
        // The step being filled isn't reached yet, so index 3 gives row 2. Index 0 stays at row 0,
        // and a completed last step gives its own row.
        CityPassRewardStepView reached = rows[isLastIndex ? index : Math.Clamp(index - 1, 0, rows.Count - 1)];
        float top = -reached.SceneObject.RectTransform.AnchoredPosition.Y;
        // With rows 200 high, a row whose place is 500 from the top gives a scroll of 500 - 250 =
        // 250, which is then held within the list.
        Vector2 scroll = EnsureScrollBounds(new Vector2(0f, top - (RowsAbove * CityPassRewardStepView.Height)));
        Vector2 target = new(0f, reached.GetSeparatorPosition().Y);
        // A move takes ScrollDuration per row, but at least that of one: at 0.3 seconds, three
        // rows take 0.9 and half a row 0.3.
        float seconds = m_settings.ScrollDuration * Math.Max(1f, Math.Abs(target.Y - Separator.AnchoredPosition.Y) / CityPassRewardStepView.Height);
        SetContentParentPosition(animate, scroll, seconds);
        // After the last step the separator may need a different time than the content, so the
        // result replaces the value the content was given. The caller has to wait for the
        // separator.
        seconds = SetSeparatorPosition(animate, seconds, isLastIndex, Separator, target);
        duration = animate ? seconds : 0f;
    }

    public void SetContentParentPosition(bool animate, Vector2 parentPosition, float totalDuration)
    {
        // Ends any movement the list still has, which would pull against the position set here.
        m_view.List.StopMovement();
        if (animate)
            Track(Content.JTAnchoredPos(parentPosition, totalDuration, m_settings.ScrollEase));
        else
            Content.AnchoredPosition = parentPosition;
    }

    /// <param name="isLastIndex">After the last step it leaves the list at the bottom, and takes as long as that way needs.</param>
    /// <returns>The duration that holds.</returns>
    public float SetSeparatorPosition(bool animate, float totalDuration, bool isLastIndex, RectTransform progressTransform, Vector2 progressAnchoredPosition)
    {
        if (!animate)
        {
            progressTransform.AnchoredPosition = progressAnchoredPosition;
            return totalDuration;
        }

        if (isLastIndex)
        {
            // One separator height below the content's end: for a content of 2000 and a parent of
            // 100 this is -2100. From -1800, with rows 200 high, that is 1.5 rows, or 0.45 seconds
            // at 0.3 per row.
            progressAnchoredPosition.Y = -Content.Size.Y - m_progressSeparatorParentTransform.Size.Y;
            float rows = Math.Abs(progressAnchoredPosition.Y - progressTransform.AnchoredPosition.Y) / CityPassRewardStepView.Height;
            totalDuration = rows * m_settings.ScrollDuration;
        }

        PlayFollowVfxAsync(totalDuration).Forget();
        Track(progressTransform.JTAnchoredPos(progressAnchoredPosition, totalDuration, m_settings.ScrollEase));
        return totalDuration;
    }

    public async Promise PlayFollowVfxAsync(float duration)
    {
        Array.ForEach(m_separatorMoveVfx, static trail => trail.Play());
        await Promise.Wait(duration);
        Array.ForEach(m_separatorMoveVfx, static trail => trail.Stop());
    }

    public float GetBottomYPosition() => m_view.GetBottomYPosition();

    /// <summary>
    /// Math.Clamp throws if the upper limit is below the lower one, so the bottom position must not
    /// be negative.
    /// </summary>
    public Vector2 EnsureScrollBounds(Vector2 parentPosition) => parentPosition with { Y = Math.Clamp(parentPosition.Y, 0f, GetBottomYPosition()) };

    protected override IEnumerator PlayProgressAnimationRoutine()
    {
        m_didCompleteAnyStep = false;
        yield return PlayProgressAnimationRoutineInternal();
        // Yielding the inner routine keeps the one returned by Play going until the separator has
        // settled.
        if (m_didCompleteAnyStep)
            yield return StartRoutine(PlayStepCompleteAnimationRoutine());
    }

    private IEnumerator PlayProgressAnimationRoutineInternal()
    {
        int step = Pass.GetStepIndex(UIProgress);
        int[] required = Array.ConvertAll(Pass.ActiveEvent!.Steps, static step => step.RequiredProgress);
        // The ladder gets the points already inside the step and the points still to show, both
        // taken before the climb raises UIProgress. Going from 25 to 42 in a step that starts at
        // 20, these are 5 and 17.
        return Climb(StepLadder.Climb(required, step, UIProgress - Pass.GetStep(step).StartProgress, ProgressDifference), FinishStep);
    }

    /// <summary>
    /// Climb calls this after it has added the stretch to UIProgress, so the check for the last
    /// step includes the step just finished.
    /// </summary>
    private void FinishStep(LadderSegment finished)
    {
        m_didCompleteAnyStep = true;
        ProgressBar.PlayStepCompleteFeedback(animateStepBg: true, animateBg: true);
        NorbelAnalytics.SendEvent(new CityPassStepAnalyticsEvent(finished.Step), save: true);
        Log.Message("step complete event sent.");
        if (Pass.IsLastStepCompleted(UIProgress))
        {
            // Runs beside the climb. The return is needed because there is no next step to look up
            // after the last one.
            StartRoutine(ProgressBar.ActivatePremiumBankRoutine());
            return;
        }

        // Empties the bar at once, or the next fill would start from the full width. The step's
        // number is counted from 0 here: after step 2 the badge is given 3 and shows 4.
        ProgressBar.SetProgress(0, 0, Pass.GetStep(finished.Step + 1).RequiredProgress, isInstant: true);
        ProgressBar.SetCurrentStepText(finished.Step + 1);
    }

    private IEnumerator PlayStepCompleteAnimationRoutine()
    {
        float beat = ProgressBar.ProgressAnimationDuration;
        yield return ProgressBar.PlayMoveVfxToLockAnimationRoutine();
        m_separatorLockAnimator.Unlock();
        Kit.Play("pass/unlock");
        yield return new WaitSeconds(UnlockSeconds);

        m_progressSeparatorAnimation.AnimateOut();
        // The line's shrinking lies within this wait, so it is gone before the separator moves.
        yield return new WaitSeconds(beat + SecondsAfterFadeOut);

        // The lock loses its size before it is set back to idle, so the change isn't seen, and it
        // travels down the list hidden.
        Lock.LocalScale = Vector3.Zero;
        m_separatorLockAnimator.Idle();
        SetScrollPosition(Pass.GetStepIndex(UIProgress), out float seconds, animate: true);
        yield return new WaitSeconds(seconds);

        m_progressSeparatorAnimation.AnimateIn();
        // Delay and growth together fill the wait below exactly: with a beat of 1 second, 0.45 of
        // delay and 0.75 of growth make 1.2. Change one and the other has to follow.
        Track(Lock.JTScale(Vector3.One, 0.75f * beat, ProgressBar.ProgressBarFillEase).SetDelay(SecondsBeforeFadeIn + (0.25f * beat)));
        yield return new WaitSeconds(beat + SecondsBeforeFadeIn);
    }
}
