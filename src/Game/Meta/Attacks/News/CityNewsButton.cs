/*
 * Runs the home screen's news button: its badge, its click and the flight of a won shield into it.
 * RefreshVisuals recounts the claimable rewards whenever the button comes on or one of the events
 * from OnCreated arrives. A click opens ReceivedAttacksView, or shows a warning while attacks are
 * locked. As a reward sequence, it is asked through CanExecuteSequence and then run through
 * ExecuteSequence, which empties the shared count of won shields.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Platform;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

/// <summary>The home screen's way to the news. It counts the rewards that wait there, and takes the shields that a level brought.</summary>
public sealed class CityNewsButton : WellDoneRewardSequence
{
    private const float WarningSize = 48f;
    private const float JumpHeight = 4f;

    /// <summary>
    /// Shared by name with whoever counts the won shields; ExecuteSequence sets it back to zero.
    /// </summary>
    private readonly IntVariable m_won = Variable.Get<IntVariable>("Int_Reward_Shield");
    private readonly VibrationPreset m_rewardCollectVibrationPreset = EngineHost.Current.Assets.Get<VibrationPreset>("rewards/vibration");

    [Designer]
    private string m_warningText = "Unlocks at \nLevel 6!";

    private UiText m_newsCountText = null!;
    private Transform m_rewardCollectIconStart = null!;
    private Transform m_warningTextStartRef = null!;
    /// <summary>
    /// True while a shield flies; it makes calls of ExecuteSequence take turns.
    /// </summary>
    private bool m_isAnimationPlaying;

    public IconAnimator IconAnimator { get; private set; } = null!;

    public void RefreshVisuals()
    {
        // With no data manager registered the count is 0, and the badge is hidden.
        int count = AttackDataManager.TryGet(out AttackDataManager? data) ? data.GetClaimableCount() : 0;
        m_newsCountText.Text = count > 0 ? $"{count}" : "";
        // The text's parent is switched, so the badge's plate goes with the number. With 3 rewards
        // but attacks still locked, the text is "3" and the badge stays hidden.
        m_newsCountText.Transform.Parent!.SceneObject.SetActive(count > 0 && AttackManager.IsUnlocked);
    }

    public void OnButtonClicked()
    {
        // A locked button still answers, but the click ends with the warning and neither opens the
        // news nor reports to analytics.
        if (!AttackManager.IsUnlocked)
        {
            DI.Resolve<WarningTextCanvas>().PlayWarningTextAnimation(m_warningTextStartRef.Position, m_warningText, WarningSize);
            return;
        }

        RefreshVisuals();
        ReceivedAttacksView.Get().Show(isReset: false);
        // Analytics come after the view is open, so a missing manager costs a log entry and not
        // the click.
        if (AttackAnalyticsManager.TryGet(out AttackAnalyticsManager? analytics))
            analytics.SendAttackMenuOpenedAnalytics();
        else
            Log.Error("CityNewsButton: AttackAnalyticsManager is not registered");
    }

    /// <summary>
    /// Once ExecuteSequence has zeroed the count this is false, so the same shields aren't shown
    /// twice.
    /// </summary>
    public override bool CanExecuteSequence() => ReceivedAttackButton.IsPassedTutorialLevel(-1) && m_won.Value > 0;

    /// <summary>The result screen's shield hops into the button.</summary>
    public override async Promise ExecuteSequence(LevelRewardType rewardType, Transform? root, IText? rootText, IconAnimationData animData)
    {
        // Looks again after each yield until the earlier flight is over. No await stands between
        // the end of this loop and the setting of the flag, so a waiter that gets through claims
        // its turn at once.
        while (m_isAnimationPlaying)
            await Promise.Yield();
        m_isAnimationPlaying = true;
        PlayTextFadeOut(rootText, animData);
        // The icon's animator rests during the flight and is switched on again when the shield has
        // finished.
        IconAnimator.SetAnimatorEnabled(false);
        // Emptied before the flight, not after, so the sequence already counts as done while the
        // shield is in the air.
        m_won.Value = 0;
        root?.SceneObject.SetActive(false);

        PoolObject rented = EventIconCollectAnimation.Template.RentBelow(m_rewardCollectIconStart, scale: 1f);
        // The flight starts where the result screen showed its shield, or at the button's own
        // marker if no root was given. The root is already switched off here, but its position can
        // still be read.
        rented.Transform.Position = (root ?? m_rewardCollectIconStart).Position;
        EventIconCollectAnimation shield = rented.SceneObject.GetComponent<EventIconCollectAnimation>()!;
        shield.SetTarget(IconAnimator, isLeft: true);
        shield.SetIcon(Kit.GetSprite("ui/shield"));
        shield.SetPoolObject(rented);
        // Goes with the position set above: the shield starts from there.
        shield.SetUseSelfPosition(true);
        shield.SetJumpHeight(JumpHeight);
        shield.SetCanvasSorting(isFront: false);
        shield.SetOnIconScaleAnimationPlayed(() => NorbelVibration.Vibrate(m_rewardCollectVibrationPreset));
        await shield.PlayAnimationAsync(resetPosition: true);
        IconAnimator.SetAnimatorEnabled(true);
        m_isAnimationPlaying = false;
    }

    internal static void Add(Transform parent)
    {
        SoundingButton button = parent.AddMedallion("ui/news");
        UiText count = button.Transform.AddBadge("", Hue.Red, new Vector2(58f, 58f));
        Transform start = button.Transform.AddRect("Shield start", new Vector2(380f, -300f), Vector2.Zero);
        Transform beside = button.Transform.AddRect("Warning", new Vector2(230f, -30f), Vector2.Zero);
        // The parts are set in the initialiser because OnEnabled calls RefreshVisuals, which
        // writes to the count text.
        CityNewsButton news = button.SceneObject.AddComponent<CityNewsButton>(b =>
        {
            b.m_newsCountText = count;
            b.m_rewardCollectIconStart = start;
            b.m_warningTextStartRef = beside;
            b.IconAnimator = IconAnimator.Add(button.Icon!);
            b.RewardTypes = [LevelRewardType.Shield];
        });
        button.Clicked.Add(news.OnButtonClicked);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The events come from a new attack, a claimed reward and the player's own hit; each leads
        // to a fresh count, so no running total has to be kept right.
        this.Listen<AttackReceivedEvent>(RefreshVisuals);
        this.Listen<DefenseRewardClaimedEvent>(RefreshVisuals);
        this.Listen<BuildingAttackedEvent>(RefreshVisuals);

        // The opponents come up after the home screen, and its steps after them, in the league too.
        this.Listen<MainSequenceStartedEvent>(RefreshVisuals);
    }

    /// <summary>
    /// Catches up with whatever changed while the button was off.
    /// </summary>
    protected override void OnEnabled() => RefreshVisuals();
}
