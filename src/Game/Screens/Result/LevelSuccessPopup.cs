/*
 * Shows the stars, score and sounds of a won level, pays its rewards and leads on from there.
 * OnEnabled notes the highest level reached, and OnShow compares it with the current level to
 * decide whether to pay, so it has to be read before the win raises it. OnShow then starts the
 * star animation, whose named events trigger the bursts, and runs the star sounds beside it. The
 * button handler finally picks between continuing the session and quitting, by flags and a stored
 * variable.
 */
using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Economy;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Screens;

/// <summary>
/// Rates a won level with stars. It pays the level's rewards like the <see cref="WellDoneView"/>, so only one of the two may
/// belong to the state "Success".
/// </summary>
public sealed partial class LevelSuccessPopup : Popup
{
    private const float StarSeconds = 0.25f;
    /// <summary>
    /// Lets a score that falls short of a threshold by a float rounding error still earn its star.
    /// </summary>
    private const float ScoreTolerance = 0.001f;
    private const float PulseSeconds = 0.1f;
    private const float LeastLoadingSeconds = 0.75f;

    /// <summary>
    /// Indexed by stars minus one; its length is also the number of thresholds CountStars looks at.
    /// </summary>
    private static readonly string[] s_animations = ["one", "two", "three"];
    private static readonly string[] s_starEvents = ["plast_01", "plast_02", "plast_03"];
    private static readonly float[] s_starPitches = [1.05f, 1.1f, 1.15f];

    private SessionRunner m_sessionRunner = null!;
    private LevelV2 m_level = null!;
    /// <summary>
    /// Holds whichever half of the score's pulse is running, so one Kill reaches either.
    /// </summary>
    private TweenHandle m_scaleTweenHandle;

    /// <summary>From before the win, which raises it.</summary>
    private int m_maxReachedLevel;

    /// <summary>Decide in place of the level's own flags where the button leads.</summary>
    public LevelFlags? ForcedTransitionFlags { get; set; }

    public AudioClip LevelSuccessAudio { get; set; } = EngineHost.Current.Assets.Get<AudioClip>("board/win");

    /// <summary>One for each star.</summary>
    public AudioClip[] StarAudio { get; set; } =
        [.. Enumerable.Range(1, 3).Select(static star => EngineHost.Current.Assets.Get<AudioClip>($"ui/star_{star}"))];

    /// <summary>One at least; a level without thresholds gives all three.</summary>
    public static int CountStars(LevelV2 level, float score)
    {
        int stars = 1;
        for (int k = 0; k < s_animations.Length; k++)
        {
            // Keys count from zero, so k = 1 is the second star. With thresholds 0, 1000 and 2000,
            // a score of 1500 passes k = 0 and k = 1 and gives 2. A missing threshold reads as 0.
            // The loop doesn't stop at a miss, so the highest threshold met decides.
            if (score >= (level.Properties?.GetValue("star_" + LevelPopupParts.Digits(k), 0f) ?? 0f) - ScoreTolerance)
                stars = k + 1;
        }

        return stars;
    }

    /// <summary>
    /// An unknown name gives index -1, for which ElementAtOrDefault returns null, so nothing plays.
    /// </summary>
    [DesignerCallable]
    public void OnStarEvent(string name) => m_starParticles.ElementAtOrDefault(Array.IndexOf(s_starEvents, name))?.Play();

    [PublicAPI]
    public void OnBackButtonClicked()
    {
        // Stops the score's pulse before the popup leaves; the rest is the same as the action
        // button.
        m_scaleTweenHandle.Kill();
        OnActionButtonClicked();
    }

    public void ClearParticles()
    {
        m_wellDoneParticle.Stop();
        m_wellDoneParticle.Clear();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        m_maxReachedLevel = UserInventory.Default.MaxReachedLevelValue;
    }

    protected override void OnShow()
    {
        // The runner has to be in the state's parameters, with a current session, before this
        // popup is shown; neither is checked here.
        m_sessionRunner = UIStateManager.GetParameter<SessionRunner>(LevelEndParameters.RunnerKey)!;
        GameSession session = m_sessionRunner.CurrentSession!;
        m_level = session.Level;
        int level = UserInventory.Default.CurrentLevelValue;
        if (level == WellDoneView.ReviewLevel)
            ReviewController.StartReviewRequest();
        // Pays for a newly won level alone: with 11 reached before, level 12 pays and a replay of
        // level 8 doesn't. The note is renewed just below, so once it reads 12, showing level 12
        // again pays nothing.
        if (level == m_maxReachedLevel + 1)
            GrantRewards(session);
        m_maxReachedLevel = UserInventory.Default.MaxReachedLevelValue;
        base.OnShow();

        float score = Variable.GetValue("Float_LevelScore", 0f);
        int stars = CountStars(m_level, score);
        // CountStars returns 1 to 3, so the index stays within the array.
        m_starAnimator.Play(AnimatorHash.Of(s_animations[stars - 1]));
        // Not awaited, so the score, fanfare and confetti start without waiting for the star
        // sounds.
        PlayStarSounds(session, stars).Forget();
        ShowScore(score);
        GlobalAudio.Instance.PlayOneShot(LevelSuccessAudio);
        m_wellDoneParticle.Play();
    }

    protected override void OnHide()
    {
        base.OnHide();
        m_wellDoneParticle.Stop();
    }

    protected override void OnActionButtonClicked()
    {
        ExitPopup();
        // Forced flags replace the level's own entirely; the two sets are not merged.
        LevelFlags flags = ForcedTransitionFlags ?? m_level.Flags;
        bool leadsHome = Variable.GetValue("Bool_MetaTransition", defaultValue: true);
        // The variable counts as true when unset. Then ForceContinueLevelProgression continues
        // behind a loading screen, and anything else quits. When it is false,
        // ForceReturnToMainMenu still quits, and otherwise the session continues at once with no
        // loading screen; ForceContinueLevelProgression has no effect in that case.
        if (leadsHome && flags.HasFlag(LevelFlags.ForceContinueLevelProgression))
        {
            ClearParticles();
            m_loadingScreens[Chance.Shared.Next(m_loadingScreens.Length)].Show(
                () => m_sessionRunner.ContinueSuccess(incrementLevel: false, GameSessionTriggerType.ForceContinue), null, LeastLoadingSeconds);
        }
        else if (leadsHome || flags.HasFlag(LevelFlags.ForceReturnToMainMenu))
        {
            LevelQuitHelper.TryQuit(quit: false);
        }
        else
        {
            m_sessionRunner.ContinueSuccess(incrementLevel: false, GameSessionTriggerType.None);
        }
    }

    protected override void OnExitPopupButtonClicked()
    {
        base.OnExitPopupButtonClicked();
        LevelQuitHelper.TryQuit(quit: false);
        ClearParticles();
    }

    private static void GrantRewards(GameSession session)
    {
        // Has to run before Rewards is read, and takes the gold last earned by remaining moves, or
        // 0 if the session has no such system.
        session.Level.ValidateRewards(session.GetSystem<RemainingMoveReward>()?.LastGoldReward ?? 0);
        foreach (LevelRewardV2 reward in session.Level.Rewards!)
            LevelRewardKinds.Instance[reward.Type].Grant(reward.Count, multiplier: 1);
    }

    /// <summary>
    /// Queues one sound per star with a rising pitch: three stars sound at about 0, 0.25 and 0.5 s.
    /// A false result from the wait ends the sequence early. StarAudio needs at least as many clips
    /// as there are stars.
    /// </summary>
    private async Promise PlayStarSounds(GameSession session, int stars)
    {
        for (int i = 0; i < stars; i++)
        {
            session.AudioManager.QueueAudio(StarAudio[i], pitch: s_starPitches[i]);
            if (!await session.WaitAsync(StarSeconds))
                return;
        }
    }

    private void ShowScore(float score)
    {
        // The cast drops the fraction, so 1999.9 is shown as 1999.
        m_scoreText.Text = LevelPopupParts.Digits((int)score);
        Transform plate = m_scoreText.Transform.Parent!;
        m_scaleTweenHandle.Kill();
        // Pulses the well around the number, not just the text: up to 1.05 in 0.1 s, then back to
        // 1 in another 0.1 s. The second tween replaces the handle, and if killed it puts the
        // scale straight back to 1.
        m_scaleTweenHandle = plate.JTScale(new Vector3(1.05f), PulseSeconds).OnCompleted(plate, plate =>
            m_scaleTweenHandle = plate.JTScale(Vector3.One, PulseSeconds, JTEase.OutBounce).OnKilled(plate, static p => p.LocalScale = Vector3.One));
    }
}
