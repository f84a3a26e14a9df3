using System.Collections;
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The panel below the last step.</summary>
public sealed partial class CityPassPremiumBank : CityPassProgressAnimator
{
    private SizeDeltaProgressBar m_coins = null!;
    private UiText m_infoText = null!;
    private UiImage m_glow = null!;

    public static CityPassPremiumBank Add(Transform list, CityPassProgressBar bar)
    {
        RectTransform panel = list.AddRect("Bank", Vector2.Zero, new Vector2(1025f, 700f));
        RectTransform frame = panel.AddFrame(new Vector2(1025f, 640f), new Vector2(0f, -30f));
        return panel.SceneObject.AddComponent<CityPassPremiumBank>(bank =>
        {
            bank.ProgressBar = bar;
            bank.m_glow = frame.AddRays(420f, new Vector2(0f, 110f));
            frame.AddIcon("ui/bank", 280f, new Vector2(0f, 120f));
            bank.m_coins = frame.AddProgressBar(620f, new Vector2(0f, -70f));
            bank.m_coins.ProgressDuration = 0.5f;
            bank.m_infoText = frame.AddParagraph("", place: new Vector2(0f, -190f));
        });
    }

    public override void SetCurrentProgress()
    {
        m_glow.SceneObject.SetActive(CityPassSavedData.UIProgress >= GetBankStartProgress());
        m_infoText.Text = $"Every {StepRequiredProgress} more keys add {Pass.BankRewardInterval} coins. A full bank is yours when the season ends!";
        m_coins.Show(Math.Max(0, GetBankCoinProgress(CityPassSavedData.UIProgress)), Pass.BankRewardAmount);
    }

    protected override IEnumerator PlayProgressAnimationRoutine()
    {
        for (float pause = CityPassProgressBar.ProgressAnimationDuration; !IsFull(UIProgress) && FillStep(); pause = CityPassProgressBar.ProgressBarFillDuration)
        {
            yield return new WaitSeconds(pause);
            ProgressBar.PlayStepCompleteFeedback(animateStepBg: false, animateBg: true);
            StartRoutine(PlayProgressStepCompleteRoutine(GetBankCoinProgress(UIProgress)));
            if (IsFull(UIProgress))
            {
                ProgressBar.SetProgressBankFull(isInstant: false);
                NorbelAnalytics.SendEvent(new CityPassStepAnalyticsEvent(CityPassStepAnalyticsEvent.FullBank), save: true);
                Log.Message("pass bank complete event sent.");
            }
        }
    }

    private IEnumerator PlayProgressStepCompleteRoutine(int coins)
    {
        yield return StartRoutine(ProgressBar.PlayMoveVfxToTargetAnimationRoutine(m_coins.Transform, "ui/coin", 0.75f));
        m_coins.Show(coins, Pass.BankRewardAmount, animated: true);
    }
}
