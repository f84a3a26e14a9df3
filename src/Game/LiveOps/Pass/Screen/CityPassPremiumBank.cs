/*
 * Shows the bank as a bar of coins and animates its filling. Two units meet here: progress is
 * counted in points, while the panel shows coins, and GetBankCoinProgress turns the one into the
 * other. RefreshVisuals sets the panel from the save. PlayProgressAnimationRoutine climbs through
 * the bank's steps with FinishStep as its callback, which sends the effect to the bank and then
 * either empties the step bar or starts the ending for a full bank.
 */
using System.Collections;
using System.Globalization;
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

/// <summary>The panel below the last step.</summary>
public sealed partial class CityPassPremiumBank : CityPassProgressAnimator
{
    private readonly CityPassBankSettings m_settings = EngineHost.Current.Assets.Get<CityPassBankSettings>("pass/bank");

    private RectTransform m_content = null!;
    private RectTransform m_progressParent = null!;
    private RectTransform m_fill = null!;
    private UiText m_progressText = null!;
    private UiText m_infoText = null!;
    private SceneObject m_bankBgVfxParent = null!;
    private TweenHandle m_fillTweenHandle;
    private TweenHandle m_countTweenHandle;
    /// <summary>
    /// In coins and never below zero; the next count starts from it.
    /// </summary>
    private int m_lastSetProgress;

    /// <summary>Where its coins fly to.</summary>
    public Transform Counter => m_progressParent;

    public static CityPassPremiumBank Add(Transform list, CityPassProgressBar bar)
    {
        RectTransform panel = list.AddRect("Bank", Vector2.Zero, new Vector2(1045f, 440f));
        RectTransform frame = panel.AddFrame(Vector2.Zero).Stretch(new Padding(0f, 0f, 24f, 0f));
        return panel.SceneObject.AddComponent<CityPassPremiumBank>(bank =>
        {
            Vector2 barrel = new(-345f, 8f);
            bank.ProgressBar = bar;
            bank.m_content = frame;
            bank.m_bankBgVfxParent = frame.AddRays(340f, barrel, 1f).SceneObject;
            frame.AddIcon("ui/bank", 230f, barrel);
            frame.AddText("Gold Bank", TextLook.Heading, new Vector2(130f, 110f));
            bank.m_progressParent = frame.AddImage("ui/bar_body", new Vector2(130f, 0f), new Vector2(640f, 62f)).RectTransform;
            bank.m_fill = CityPassProgressBar.AddFill(bank.m_progressParent, 50f);
            bank.m_progressText = bank.m_progressParent.AddText("", TextLook.Label.Sized(38f), width: 400f);
            bank.m_infoText = frame.AddParagraph("", TextLook.Body.Sized(34f), new Vector2(130f, -72f), 660f);
        });
    }

    public int GetBankCurrentStepProgress() => GetBankCurrentStepProgress(UIProgress);

    /// <summary>
    /// The flag governs the coins and the height of the bar; the room below the frame is set at
    /// once either way.
    /// </summary>
    public void RefreshVisuals(bool instant)
    {
        m_bankBgVfxParent.SetActive(CityPassManager.Instance.IsLastStepCompleted(CityPassManager.ShownProgress));
        SetBankCoinProgress(GetBankCoinProgress(CityPassSavedData.UIProgress), Pass.BankRewardAmount, instant);
        SetContentOffset(m_settings.PassActiveBottomOffset, animate: false).Forget();
        SetProgressParentYPosition(m_settings.ProgressParentYActivePosition, animate: !instant).Forget();
        SetInfoText();
    }

    public override void SetCurrentProgress() => SetBankCoinProgress(GetBankCoinProgress(CityPassSavedData.UIProgress), Pass.BankRewardAmount, instant: true);

    /// <param name="bankProgress">In coins; below 1 it counts as none.</param>
    public void SetBankCoinProgress(int bankProgress, int bankTarget, bool instant)
    {
        // A tween still running would go on writing its old values over the new ones, so both stop
        // first, even for an instant change.
        m_fillTweenHandle.Kill();
        m_countTweenHandle.Kill();
        (int from, m_lastSetProgress) = (m_lastSetProgress, Math.Max(0, bankProgress));
        // The width runs from MinXSize, not from zero, so that even a few coins are visible. With
        // a target of 3000, 1500 coins lie midway between MinXSize and MaxXSize; more than the
        // target gets no wider, and no coins means no width.
        float width = bankProgress < 1 ? 0f : float.Lerp(m_settings.MinXSize, m_settings.MaxXSize, Math.Min(1f, (float)bankProgress / bankTarget));
        // An empty bank is also set at once when an animation was asked for.
        if (instant || bankProgress < 1)
        {
            m_fill.SizeDelta = m_fill.SizeDelta with { X = width };
            ShowCoins(m_lastSetProgress);
            return;
        }

        // The bar grows from its present width and the number from the coins last set. Both take
        // FillDuration, but the number runs evenly while the bar follows its own easing, so they
        // may part on the way and meet at the end.
        m_fillTweenHandle = Track(m_fill.JTSizeDelta(m_fill.SizeDelta with { X = width }, m_settings.FillDuration, m_settings.FillEase));
        m_countTweenHandle = Track(JobTweenExt.JTInteger(from, bankProgress, m_settings.FillDuration, JTEase.Linear, ShowCoins));

        void ShowCoins(int coins) => m_progressText.Text = CityPassProgressBar.GetProgressText(coins, bankTarget);
    }

    /// <summary>Leaves so much room below the panel's frame.</summary>
    public async Promise SetContentOffset(float offset, bool animate)
    {
        if (animate)
            await Track(JobTweenExt.JTFloat(m_content.OffsetMin.Y, offset, m_settings.OffsetDuration, m_settings.OffsetEase, (_, y) => Set(y)));
        else
            Set(offset);

        void Set(float y) => m_content.OffsetMin = m_content.OffsetMin with { Y = y };
    }

    public async Promise SetProgressParentYPosition(float yPos, bool animate)
    {
        // Only the height changes; the horizontal place is kept.
        Vector2 place = m_progressParent.AnchoredPosition with { Y = yPos };
        if (animate)
            await Track(m_progressParent.JTAnchoredPos(place, m_settings.OffsetDuration, m_settings.OffsetEase));
        else
            m_progressParent.AnchoredPosition = place;
    }

    /// <summary>
    /// The text in the settings is a format whose argument is the number of coins for each bank
    /// step.
    /// </summary>
    public void SetInfoText() => m_infoText.Text = string.Format(CultureInfo.InvariantCulture, m_settings.InfoTextBase, Pass.BankRewardInterval);

    public async Promise PlayActivationAnimationAsync()
    {
        await Promise.Wait(m_settings.ScaleDownDuration);
        // Not awaited, so that the bar moves together with the frame. Both take OffsetDuration, so
        // waiting for the frame alone covers the two, and the text changes after the move.
        SetProgressParentYPosition(m_settings.ProgressParentYActivePosition, animate: true).Forget();
        await SetContentOffset(m_settings.PassActiveBottomOffset, animate: true);
        SetInfoText();
    }

    protected override IEnumerator PlayProgressAnimationRoutine()
    {
        // One entry of 10 points for each step of the bank: 3000 coins at 100 a step make 30
        // entries, or 300 points in all.
        int[] required = [.. Enumerable.Repeat(StepRequiredProgress, Pass.BankRewardAmount / Pass.BankRewardInterval)];
        // Whole steps already in the bank; the rest is passed on as points within the step. If the
        // bank starts at 60, a progress of 85 means step 2 with 5 points in it.
        int step = (UIProgress - GetBankStartProgress()) / StepRequiredProgress;
        return Climb(StepLadder.Climb(required, step, GetBankCurrentStepProgress(), ProgressDifference), _ => FinishStep());
    }

    private void FinishStep()
    {
        ProgressBar.PlayStepCompleteFeedback(animateStepBg: false, animateBg: true);
        // Runs as a routine of its own, so FinishStep does not wait for the effect to reach the
        // bank.
        StartRoutine(PlayProgressStepCompleteRoutine());
        if (!IsFull(UIProgress))
        {
            // The next step begins with an empty bar, without an animation back to zero. A full
            // bank has no next step and leaves the bar to BankFullRoutine.
            ProgressBar.SetProgress(0, 0, StepRequiredProgress, isInstant: true);
            return;
        }

        StartRoutine(BankFullRoutine());
        NorbelAnalytics.SendEvent(new CityPassStepAnalyticsEvent(CityPassStepAnalyticsEvent.FullBank), save: true);
        Log.Message("pass bank complete event sent.");
    }

    private IEnumerator PlayProgressStepCompleteRoutine()
    {
        // Taken before the effect sets off, because the progress may have climbed further by the
        // time it lands, and each landing should show the coins of its own step.
        int coins = GetBankCoinProgress(UIProgress);
        yield return ProgressBar.PlayMoveVfxToBankAnimationRoutine();
        SetBankCoinProgress(coins, Pass.BankRewardAmount, instant: false);
        Kit.Play("rewards/land");
    }

    private IEnumerator BankFullRoutine() => ProgressBar.SetProgressBankFullRoutine();
}
