/*
 * Runs the pass screen from opening to closing. Show brings rows, bank and clock up to date behind
 * a disabled canvas and starts ShowRoutine, which waits for the background, reveals the canvas and
 * then plays the tutorial, closes an ended event or animates new points. What is animated is the
 * gap between two saved numbers, UIProgress and InGameProgress; Hide and the animation both close
 * that gap. Rows are created by the first Show and kept in RewardSteps, where a row's position is
 * the index of its step.
 */
using System.Collections;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The pass screen. It opens as the player last saw it and then plays the points earned since.</summary>
public sealed partial class CityPassView : Component, IEventHandler<CityPassEventEndedEvent>
{
    private const float SecondsUntilUnlock = 0.6f;

    /// <summary>A home bar is half clear, so half of it is room enough.</summary>
    private const float ShareOfUnsafeBottom = 0.5f;

    private readonly AddressableSpriteLoader m_bgLoader = new("backgrounds/town_pass");

    private Canvas m_canvas = null!;
    private Clock m_clock = null!;
    private UiImage m_bgImage = null!;
    private VerticalLayoutGroup m_scrollLayout = null!;
    private Transform m_topSeparator = null!;
    private SceneObject m_activatedVisuals = null!;
    private CityPassProgressBar m_progressBar = null!;
    private CityPassPremiumBank m_premiumBank = null!;
    private CityPassStepProgressAnimator m_progressStepAnimator = null!;
    private bool m_isActive;
    /// <summary>
    /// Set by LoadBGImageAsync and polled by ShowRoutine, which keeps the canvas disabled until the
    /// load has ended.
    /// </summary>
    private bool m_isLoadingBg;

    public static event Action? OnClose;

    public List<CityPassRewardStepView> RewardSteps { get; } = [];

    public ScrollView List { get; private set; } = null!;

    public RectTransform Content => List.Content;

    public RectTransform SeparatorCenter => m_progressStepAnimator.Separator;

    /// <summary>The label of a collected reward starts no higher than this.</summary>
    public RectTransform RewardMaxYPositionIndicator { get; private set; } = null!;

    private static CityPassManager Pass => CityPassManager.Instance;

    /// <param name="noRefresh">Leaves the rows as they are.</param>
    public void Show(bool noRefresh)
    {
        if (m_isActive)
            return;

        m_isActive = true;
        // Until the tutorial is completed the two numbers are made equal, so no points are left
        // waiting to be animated.
        if (!CityPassSavedData.TutorialCompleted)
            CityPassSavedData.UIProgress = CityPassSavedData.InGameProgress;
        if (RewardSteps.Count == 0)
            CreateRewardSteps(Pass.ActiveEvent!);
        else if (!noRefresh)
            RefreshRewardSteps();
        m_premiumBank.RefreshVisuals(instant: true);
        CityPassSavedData.GetEventDates(out _, out DateTime end);
        m_clock.SetEndDate(end);
        m_activatedVisuals.SetActive(true);
        m_canvas.Enabled = false;
        SceneObject.SetActive(true);
        // The load raises its flag before its first await, so it has to start ahead of
        // ShowRoutine, which would otherwise see nothing to wait for.
        LoadBGImageAsync().Forget();
        StartRoutine(ShowRoutine(noRefresh));
    }

    public void Hide()
    {
        OnClose?.Invoke();
        if (DI.TryResolve<RewardPopupView>(out RewardPopupView? bubble))
            bubble.Hide(instant: true);

        // This also ends the routines of the screen and stops its animators.
        SceneObject.SetActive(false);
        m_isActive = false;
        CityPassSavedData.UIProgress = CityPassSavedData.InGameProgress;
    }

    /// <summary>Opens the screen with so many new points, to watch them arrive.</summary>
    public void TestShow(int change)
    {
        CityPassSavedData.UIProgress = CityPassSavedData.InGameProgress;
        CityPassSavedData.InGameProgress += change;
        // For 40 points and a change of 15, Show finds 40 shown and 55 earned; it levels them
        // again while the tutorial is not completed.
        Show(noRefresh: false);
    }

    public Routine PlayProgressAnimation() => StartRoutine(ProgressAnimationRoutine());

    public CityPassRewardStepView GetRewardStepView(int index) => RewardSteps[index];

    public float GetBottomYPosition() => List.MaxPosition;

    public async Promise PlayPremiumUnlockAnimation()
    {
        // Rows that exist keep their last look for the unlock to change. On a screen that is open
        // already the call returns at once.
        Show(noRefresh: true);
        await Promise.Wait(SecondsUntilUnlock);
        Kit.Play("pass/unlock");
        RewardSteps.ForEach(static row => row.PlayPremiumUnlockAnimationAsync().Forget());
        await m_premiumBank.PlayActivationAnimationAsync();
    }

    /// <summary>The rows stand between the titles of the columns and the separator, and stay for good.</summary>
    public void CreateRewardSteps(CityPassEvent currentEvent)
    {
        // The index serves both as the number of the step and as the position in RewardSteps, so
        // the list must be empty when this starts.
        foreach ((int index, CityPassStep step) in currentEvent.Steps.Index())
        {
            PoolObject rented = CityPassRewardStepView.Template.RentBelow(Content);
            rented.Transform.SiblingIndex = m_topSeparator.SiblingIndex + 1 + index;
            RewardSteps.Add((CityPassRewardStepView)rented.CustomReference!);
            RewardSteps[index].SetData(index, step);
        }
    }

    public void RefreshRewardSteps() => RewardSteps.ForEach(static row => row.RefreshVisuals(isAnimated: false));

    /// <summary>Without its picture the screen opens all the same.</summary>
    public async Promise LoadBGImageAsync()
    {
        m_isLoadingBg = true;
        try
        {
            // With a picture in place nothing is awaited, and the flag is down again before
            // ShowRoutine looks at it.
            m_bgImage.Sprite ??= await m_bgLoader.GetOrLoadBgSpriteAsync();
        }
        finally
        {
            // Runs after a failed load too; otherwise ShowRoutine would wait for ever.
            m_isLoadingBg = false;
            m_bgImage.Enabled = m_bgImage.Sprite is not null;
        }
    }

    public void ApplyVerticalSafeAreaToScroll()
    {
        GameView view = EngineHost.Current.View;
        // Turns pixels of the view into units of the canvas: an inset of 60 on a view as wide as
        // ReferenceWidth gives 30. A view of zero width gives no finite number, and the padding
        // falls back to 0.
        float room = view.SafeArea.Min.Y * ShareOfUnsafeBottom * Canvas.ReferenceWidth / view.Size.X;
        m_scrollLayout.Padding = m_scrollLayout.Padding with { Bottom = float.IsFinite(room) ? (int)room : 0 };
        EngineHost.Current.Ui.Layout.Rebuild(Content);
    }

    public void OnEventReceived(ref CityPassEventEndedEvent evt)
    {
        // Lets go of the sprite before it is unloaded; the null also makes the next Show load it
        // again.
        m_bgImage.Sprite = null;
        m_bgLoader.UnloadBgSprite();
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        this.Listen<CityPassEventEndedEvent>();
        SceneObject.SetActive(false);
    }

    protected override void OnDestroyed() => DI.Dispose<CityPassView>();

    private async Promise Leave()
    {
        Kit.Play("ui/popup_close");
        // The screen counts as active during the fade, so a Show in that time does nothing.
        await m_canvas.FadeOut();
        // The season may have ended meanwhile.
        if (m_isActive)
            Hide();
        Pass.TryEndEvent();
    }

    private IEnumerator ShowRoutine(bool noRefresh)
    {
        while (m_isLoadingBg)
            yield return null;

        // Everything is in its place before the first picture.
        ApplyVerticalSafeAreaToScroll();
        m_progressStepAnimator.SetCurrentProgress();
        m_progressBar.SetProgressCurrent();
        if (CityPassTutorial.CanPlay())
            DI.Resolve<CityPassTutorial>().Cover();
        m_canvas.Enabled = true;
        m_canvas.FadeIn();
        Kit.Play("ui/popup_open");
        yield return null;

        // Only now the canvas has the size of the view.
        m_progressStepAnimator.SetCurrentProgress();
        m_premiumBank.SetCurrentProgress();
        yield return null;
        if (!CityPassSavedData.TutorialCompleted)
        {
            yield return DI.Resolve<CityPassTutorial>().Play();
        }
        else if (CityPassUtility.IsEventOver())
        {
            Hide();
            // Still reached although Hide ends the routine: an iterator that is running goes on to
            // its next yield.
            Pass.TryEndEvent();
            yield break;
        }
        else
        {
            yield return PlayProgressAnimation();
        }

        if (!noRefresh)
            RefreshRewardSteps();
    }

    private IEnumerator ProgressAnimationRoutine()
    {
        (int shown, int earned) = (CityPassSavedData.UIProgress, CityPassSavedData.InGameProgress);

        // Saved ahead of the show, so that closing it never shows points twice.
        CityPassSavedData.UIProgress = earned;
        // A gap that crosses the last step plays both parts, the steps first. Below the last step
        // only this part runs, and past it only the bank.
        if (!Pass.IsLastStepCompleted(shown))
            yield return m_progressStepAnimator.Play(shown, earned);
        // The bank starts at shown plus UsedProgress: 90 and 10, with 120 earned, make it play
        // from 100 to 120.
        if (Pass.IsLastStepCompleted(earned))
            yield return m_premiumBank.Play(shown + m_progressStepAnimator.UsedProgress, earned);
    }
}
