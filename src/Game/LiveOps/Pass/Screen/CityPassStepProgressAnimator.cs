using System.Collections;
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>Fills step after step, then unlocks the line between reached and unreached steps and moves it down the list.</summary>
public sealed class CityPassStepProgressAnimator : CityPassProgressAnimator
{
    private const float ScrollSecondsPerRow = 0.3f;

    private CityPassView m_view = null!;
    private AnimatedLock m_separatorLock = null!;

    public RectTransform Separator { get; private set; } = null!;

    private static CityPassManager Pass => CityPassManager.Instance;

    public static CityPassStepProgressAnimator Add(CityPassView view, CityPassProgressBar bar)
    {
        UiImage line = view.Content.AddImage("ui/white", Vector2.Zero, new Vector2(Canvas.ReferenceWidth, 12f)).OutsideLayout().Pin(Alignment.Top);
        line.Color = Color.FromHex("#ffd23f");
        return view.Content.SceneObject.AddComponent<CityPassStepProgressAnimator>(animator =>
            (animator.m_view, animator.ProgressBar, animator.Separator, animator.m_separatorLock) = (view, bar, line.RectTransform, AnimatedLock.Add(line.Transform, default)));
    }

    public override void SetCurrentProgress()
    {
        m_separatorLock.Idle();
        SetScrollPosition(CityPassSavedData.UIProgress, animate: false);
        Separator.SceneObject.SetActive(!Pass.IsLastStepCompleted(CityPassManager.ShownProgress));
    }

    protected override IEnumerator PlayProgressAnimationRoutine()
    {
        bool isCompleted = FillStep();
        yield return new WaitSeconds(CityPassProgressBar.ProgressAnimationDuration);
        if (!isCompleted)
            yield break;

        while (isCompleted)
        {
            ProgressBar.PlayStepCompleteFeedback(animateStepBg: true, animateBg: true);
            NorbelAnalytics.SendEvent(new CityPassStepAnalyticsEvent(Pass.GetStepIndex(UIProgress - 1)), save: true);
            Log.Message("step complete event sent.");
            if (Pass.IsLastStepCompleted(UIProgress))
            {
                StartRoutine(ProgressBar.ActivatePremiumBankRoutine());
                break;
            }

            ProgressBar.SetCurrentStepText(Pass.GetStepIndex(UIProgress));
            isCompleted = FillStep();
            if (isCompleted)
                yield return new WaitSeconds(CityPassProgressBar.ProgressBarFillDuration);
        }

        yield return StartRoutine(PlayStepCompleteAnimationRoutine());
    }

    private IEnumerator PlayStepCompleteAnimationRoutine()
    {
        yield return StartRoutine(ProgressBar.PlayMoveVfxToTargetAnimationRoutine(m_separatorLock.Transform, "ui/key", 0.3f));
        m_separatorLock.Unlock();
        yield return new WaitSeconds(AnimatedLock.UnlockSeconds);
        yield return new WaitSeconds(SetScrollPosition(UIProgress, animate: true));
        Separator.SceneObject.SetActive(!Pass.IsLastStepCompleted(UIProgress));
        m_separatorLock.Idle();
        m_separatorLock.Transform.LocalScale = Vector3.Zero;
        Track(m_separatorLock.Transform.JTScale(Vector3.One, 0.4f, JTEase.OutBack));
        yield return new WaitSeconds(0.4f);
    }

    /// <returns>How long the move takes.</returns>
    private float SetScrollPosition(int progress, bool animate)
    {
        const float Height = CityPassRewardStepView.Height;
        int reached = Pass.IsLastStepCompleted(progress) ? m_view.RewardSteps.Count - 1 : Math.Max(0, Pass.GetStepIndex(progress) - 1);
        float line = m_view.Content.ToLocalPoint(m_view.RewardSteps[reached].Transform.Position).Y - (Height / 2f);
        float scroll = Math.Clamp(-line - (1.75f * Height), 0f, m_view.GetBottomYPosition());
        if (!animate)
        {
            m_view.List.JumpTo(scroll);
            Separator.AnchoredPosition = new Vector2(0f, line);
            return 0f;
        }

        float seconds = ScrollSecondsPerRow * Math.Max(1f, Math.Abs(line - Separator.AnchoredPosition.Y) / Height);
        Track(m_view.Content.JTAnchoredPosY(scroll, seconds));
        Track(Separator.JTAnchoredPosY(line, seconds));
        return seconds;
    }
}
