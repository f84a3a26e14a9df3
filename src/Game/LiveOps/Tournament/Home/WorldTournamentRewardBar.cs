using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>
/// Slides out from behind the tournament's button to count cups into the ladder, and pays the steps that they fill. Cups stay in the
/// save until they are counted, so a show that is cut short loses none.
/// </summary>
public sealed partial class WorldTournamentRewardBar : Component
{
    public const string NothingToFillMessage = "World Tournament is completed or all rewards are claimed!";

    private const float Width = 470f;

    private RectTransform m_progressBarParent = null!;
    private SizeDeltaProgressBar m_fill = null!;
    private CollectIcon m_rewardIcon = null!;
    private TweenHandle m_revealHandle;
    private Action? m_onComplete;

    /// <summary>A show ends at its next wait when a newer one or a skip has taken over its cups.</summary>
    private int m_newestShow;

    private bool m_isPlaying;

    public float FillDelay { get; set; } = 0.1f;

    public TweenData Reveal { get; set; } = new(0.25f, JTEase.OutBack);

    public TweenData Conceal { get; set; } = new(0.25f, JTEase.OutBack, 0.1f);

    public float HiddenXPosition { get; set; } = -280f;

    /// <summary>Whether an earlier run of the game has left cups uncounted, or a full step unpaid.</summary>
    public bool HasUnfinishedClimb => !m_isPlaying && Tournament.PlanClimb(Tournament.UncreditedCupCount).Count > 0;

    private static WorldTournamentService Tournament => WorldTournamentService.Instance;

    /// <summary>Done when the cups have landed; the bar fills afterwards.</summary>
    /// <param name="onComplete">Runs when the bar leaves.</param>
    /// <param name="onVfxPlayed">Runs when the last cup lands.</param>
    public async Promise PlayProgressAnimation(int earnedCupCount, Action? onComplete, Action? onVfxPlayed)
    {
        int show = ++m_newestShow;
        m_onComplete = onComplete;
        m_isPlaying = true;
        Tournament.UncreditedCupCount += earnedCupCount;
        if (Tournament.Has2xReward && earnedCupCount > 0)
            m_x2RewardAnimation.PlayAnimation(earnedCupCount).Forget();
        await PlayEventIconsAnimation(earnedCupCount, onVfxPlayed);
        if (show != m_newestShow)
            return;

        if (Tournament.PlanClimb(Tournament.UncreditedCupCount) is { Count: > 0 } plan)
        {
            PlayClimb(plan, show).Forget();
            return;
        }

        // The cups still count for the rank.
        Log.Error(NothingToFillMessage, this);
        onVfxPlayed?.Invoke();
        Finish();
    }

    public void OnSequenceSkip(int lastEarnedCupCount) => CreditAtOnce(lastEarnedCupCount, Tournament.CollectCurrentRewards);

    /// <param name="collect">Moves the ladder past a step that is full.</param>
    public void CreditAtOnce(int cups, Action collect)
    {
        m_newestShow++;
        Tournament.UncreditedCupCount += cups;
        foreach (LadderSegment segment in Tournament.PlanClimb(Tournament.UncreditedCupCount))
        {
            Credit(segment);
            if (!segment.IsFinished)
                break;
            Tournament.CurrentStepProgress = 0;
            collect();
        }

        Finish();
    }

    /// <summary>Shows the present step as it is saved.</summary>
    public void TrySetProgressNoCallback()
    {
        int required = Tournament.CurrentEvent is null ? 1 : WorldTournamentUtility.GetCurrentStep().Required;
        m_fill.Show(Tournament.CurrentStepProgress < required ? Tournament.CurrentStepProgress : 0, required);
    }

    public TweenHandle Show()
    {
        m_progressBarParent.SceneObject.SetActive(true);
        m_rewardIcon.Transform.LocalScale = Vector3.One;
        ShowCurrentStep();
        return Slide(0f, Reveal);
    }

    public void Hide()
    {
        if (m_progressBarParent.SceneObject.ActiveSelf)
            Slide(HiddenXPosition, Conceal).OnCompleted(m_progressBarParent.SceneObject, static slider => slider.SetActive(false));
        m_rewardParticleImage.Stop();
        (Action? done, m_onComplete) = (m_onComplete, null);
        done?.Invoke();
    }

    /// <param name="button">The bar comes out from behind its middle, to the right.</param>
    internal static WorldTournamentRewardBar Add(Transform button, IconAnimator target)
    {
        RectTransform window = button.AddRect("Cup bar", new Vector2((Width / 2f) + 30f, 0f), new Vector2(Width + 60f, 220f));
        window.SiblingIndex = 0;
        window.SceneObject.AddComponent<RectMask>();
        RectTransform slider = window.AddRect("Slider", new Vector2(-Width, 0f), Vector2.Zero);
        slider.AddImage("ui/pill", new Vector2(-110f, 0f), new Vector2(Width + 40f, 104f));
        slider.SceneObject.SetActive(false);
        return window.SceneObject.AddComponent<WorldTournamentRewardBar>(bar =>
        {
            bar.m_progressBarParent = slider;
            bar.m_iconTarget = target;
            bar.HiddenXPosition = -Width;
            bar.RewardItemScale = 0.8f;
            bar.m_fill = slider.AddProgressBar(250f, new Vector2(-52f, 3f), height: 58f);
            bar.m_rewardIcon = CollectIcon.Add(slider.AddIcon("ui/medallion_cream", 132f, new Vector2(136f, 0f)).Transform, 96f, new Vector2(0f, 8f));
            bar.m_rewardParticleImage = button.AddParticles("rewards/burst", new Vector2(400f, 0f));
            bar.m_animStartTarget = button.AddRect("Start", new Vector2(330f, -150f), Vector2.Zero);
            bar.m_x2RewardAnimation = X2RewardAnimation.Add(bar.m_animStartTarget);
        });
    }

    /// <summary>A show that the player has left isn't heard in his next level.</summary>
    protected override void OnDisabled()
    {
        if (m_isPlaying && !EngineHost.Current.IsQuitting)
            OnSequenceSkip(0);
    }

    private static void Credit(LadderSegment segment)
    {
        Tournament.CurrentStepProgress = segment.To;
        Tournament.UncreditedCupCount -= segment.Points;
    }

    private async Promise PlayClimb(List<LadderSegment> plan, int show)
    {
        await Show();
        foreach (LadderSegment segment in plan)
        {
            if (show != m_newestShow || Tournament.IsCompleted())
                break;
            Credit(segment);
            await m_fill.SetProgressNoCallback(segment.To, animated: true, segment == plan[0] ? FillDelay : 0f);
            if (segment.IsFinished)
                await PlayRewardAnimation(show);
        }

        if (show == m_newestShow)
            Finish();
    }

    private void ShowCurrentStep()
    {
        m_rewardIcon.SetData(WorldTournamentUtility.ToCollectIconData(WorldTournamentUtility.GetCurrentStep()));
        TrySetProgressNoCallback();
    }

    private void Finish()
    {
        // The time may have run out during the show; what was won before that is paid.
        Tournament.ForgetIfSettled();
        Tournament.UncreditedCupCount = 0;
        m_isPlaying = false;
        Hide();
    }

    private TweenHandle Slide(float x, TweenData how)
    {
        m_revealHandle.Kill();
        Vector2 place = m_progressBarParent.AnchoredPosition with { X = x };
        return m_revealHandle = m_progressBarParent.JTAnchoredPos(place, how.Duration, how.Ease).SetDelay(how.StartDelay);
    }
}
