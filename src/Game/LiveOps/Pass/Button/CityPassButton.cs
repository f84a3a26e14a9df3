/*
 * Shows the running pass at home as a ring, a countdown and a badge of unclaimed rewards, and
 * serves as a step in the home screen's sequence. CityPassSavedData holds two counts:
 * InGameProgress is what the player has earned, ButtonProgress what this button has shown.
 * ExecuteSequenceAsync plays the difference, which makes them equal, and then ends the event if
 * its time has come. Events of the pass and the closing of its view lead to RefreshVisuals, which
 * redraws from the saved state.
 */
using System.Numerics;
using Tallbrook.Economy;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Ui;

namespace Tallbrook.LiveOps;

/// <summary>The way to the pass, and the step at home that starts its cycles, brings in its points and ends it.</summary>
public sealed partial class CityPassButton : Component, IBlockSequence,
    IEventHandler<CityPassEventStartedEvent>, IEventHandler<CityPassEventEndedEvent>, IEventHandler<CityPassEventLoadedEvent>
{
    private const float Size = 152f;

    private readonly CityPassButtonSettings m_settings = EngineHost.Current.Assets.Get<CityPassButtonSettings>("pass/button");

    private Clock m_timer = null!;
    private SceneObject m_unclaimedRewardCountContainer = null!;
    private UiText m_unclaimedRewardCountText = null!;
    private UiImage m_fillImage = null!;
    private Transform m_fillImageEndTransform = null!;
    private Animator m_characterAnimator = null!;
    private SceneObject m_collectVisuals = null!;
    private SceneObject m_defaultVisuals = null!;

    private static CityPassManager Pass => CityPassManager.Instance;

    public static CityPassButton Add(Transform column)
    {
        RectTransform root = column.AddRect("key", Vector2.Zero, new Vector2(Size));
        root.AsButton().Clicked.Add(OnButtonClick);
        RectTransform face = root.AddRect("Face", Vector2.Zero, Vector2.Zero);
        return root.SceneObject.AddComponent<CityPassButton>(button =>
        {
            // The pulse for a completed step scales the face, so the countdown and the badge,
            // which hang on the root, keep their size.
            button.m_scaleTransform = face;
            face.AddIcon("ui/otter_face_cheering", 120f).SceneObject.Name = "otter";
            button.m_characterAnimator = face.AddAnimator("pass_button", keepsState: true);
            face.AddIcon("ui/medallion_violet", Size);

            // The ring opens downward, behind the countdown.
            Transform ring = face.AddIcon("pass/ring_track", Size).Transform;
            ring.LocalRotation = Rotations.FromDegrees(180f);
            button.m_fillImage = ring.AddIcon("pass/ring", Size);
            button.m_fillImage.Kind = ImageKind.FilledRadially;
            // An empty pivot at the ring's centre. The cap sits 67 units from it, so turning the
            // pivot carries the cap around the ring.
            button.m_fillImageEndTransform = ring.AddRect("End", Vector2.Zero, Vector2.Zero);
            button.m_fillImageEndTransform.AddImage("pass/ring_cap", new Vector2(0f, 67f));

            RectTransform icon = face.AddRect("Icon", new Vector2(0f, 4f), Vector2.Zero);
            button.m_defaultVisuals = icon.AddIcon("ui/key", 100f).SceneObject;
            button.m_collectVisuals = icon.AddIcon("ui/gift", 100f).SceneObject;
            button.m_iconTarget = IconAnimator.Add(icon);
            button.m_timer = Clock.Add(root, new Vector2(0f, -88f), 170f);
            button.m_timer.UseUtc = true;
            button.m_unclaimedRewardCountText = root.AddBadge("", Hue.Red, new Vector2(58f, 58f));
            // The badge's backing is the text's parent; hiding it hides both.
            button.m_unclaimedRewardCountContainer = button.m_unclaimedRewardCountText.Transform.Parent!.SceneObject;
            button.m_iconReachedEffect = root.AddParticles("rewards/burst");
            button.m_stepCompletedEffect = root.AddParticles("rewards/burst", scale: 1.8f);
            button.m_animStartTarget = root.AddRect("Start", new Vector2(-330f, -160f), Vector2.Zero);
            button.m_x2RewardAnimation = X2RewardAnimation.Add(button.m_animStartTarget);
        });
    }

    public static void OnButtonClick()
    {
        // Without a bound view, a tap does nothing.
        if (DI.TryResolve<CityPassView>(out CityPassView? view))
            view.Show(noRefresh: false);
    }

    /// <summary>The stretch that the ring shows: a step, or beyond the last one a step of the bank.</summary>
    public static int GetRequiredProgressNoAnim(int progress, CityPassManager manager, out int stepStart)
    {
        // If the step found for this progress is already complete, the progress lies in the bank.
        // The start is then counted back: at 530 points with 30 in the current bank step, it is
        // 500.
        CityPassStep step = manager.GetStep(manager.GetStepIndex(progress));
        bool isBank = step.IsCompleted(progress);
        stepStart = isBank ? progress - CityPassPremiumBank.GetBankCurrentStepProgress(progress) : step.StartProgress;
        return isBank ? CityPassPremiumBank.StepRequiredProgress : step.RequiredProgress;
    }

    /// <summary>
    /// WillExecuteBlockAction goes first because it may start an event, which the second half then
    /// sees. The comparison also lets equal counts through; ExecuteSequenceAsync then has no points
    /// to play.
    /// </summary>
    public bool CanExecuteSequence() => WillExecuteBlockAction() || (CityPassManager.IsEventEnabled && Pass.HasActiveEvent()
        && !CityPassPremiumBank.IsFull(CityPassManager.ShownProgress) && CityPassSavedData.InGameProgress >= CityPassSavedData.ButtonProgress);

    public bool WillExecuteBlockAction()
    {
        // A query with an effect: asking whether the step will block also tries to start the next
        // event.
        Pass.TryStartEvent();
        return CityPassManager.IsEventEnabled && Pass.HasActiveEvent() && Pass.CanEndEvent();
    }

    /// <summary>
    /// Marks the earned points as shown, so the next run does not play them again.
    /// </summary>
    public void CollectAllSequenceRewards() => CityPassSavedData.ButtonProgress = CityPassSavedData.InGameProgress;

    public async Promise ExecuteSequenceAsync()
    {
        // Once the event can end, new points are no longer played.
        if (CityPassSavedData.ButtonProgress < CityPassSavedData.InGameProgress && !Pass.CanEndEvent())
            await PlayProgressAnimationAsync(CityPassSavedData.ButtonProgress, CityPassSavedData.InGameProgress);
        // Asked again, because the event may run out while the points fly in.
        if (!Pass.CanEndEvent())
            return;

        // Whatever follows would cover what the season pays.
        using ScreenHold hold = new ScreenHold().UnblockInput();
        Pass.TryEndEvent();
        // Holds the sequence until the ending is done. A button destroyed meanwhile also ends the
        // wait, so the sequence is not left hanging.
        await Promise.WaitUntil(() => !this.Exists() || !Pass.CanEndEvent());
    }

    public void RefreshVisuals()
    {
        // Undoes the gift that a completed step leaves on the button.
        ShowCollectLook(false);
        RefreshButtonVisibility();
        RefreshUnclaimedRewardCount();
        UpdateProgress();
        if (!Pass.HasActiveEvent())
            return;

        CityPassSavedData.GetEventDates(out _, out DateTime end);
        m_timer.SetEndDate(end);
    }

    /// <summary>
    /// An event that is due to end hides the button before the ended event arrives.
    /// </summary>
    public void RefreshButtonVisibility() => SceneObject.SetActive(Pass.HasActiveEvent() && !Pass.CanEndEvent());

    public void RefreshUnclaimedRewardCount()
    {
        // Counted from the button's progress, so the badge does not run ahead of points still to
        // fly in. Zero hides it.
        int count = Pass.HasActiveEvent() ? Pass.GetUnclaimedRewardCount(useButtonProgress: true) : 0;
        m_unclaimedRewardCountText.SetText(count);
        m_unclaimedRewardCountContainer.SetActive(count > 0);
    }

    public void UpdateProgress()
    {
        if (Pass.HasActiveEvent())
            SetProgress(CityPassSavedData.ButtonProgress);
    }

    public void SetProgress(int progress)
    {
        // The fill is measured within the current stretch: 25 points in a step from 20 that needs
        // 10 give 5 of 10.
        int required = GetRequiredProgressNoAnim(progress, Pass, out int start);
        SetFill(GetFillAmount(progress - start, required));
    }

    /// <summary>
    /// Takes a share from 0 to 1 and places it between the two limits of the settings.
    /// </summary>
    public float RemapProgressToFillAmount(float progress) => float.Lerp(m_settings.MinFillAmount, m_settings.MaxFillAmount, progress);

    public void OnEventReceived(ref CityPassEventStartedEvent evt) => RefreshVisuals();

    /// <summary>
    /// The object is merely switched off; a later started event shows it again through
    /// RefreshVisuals.
    /// </summary>
    public void OnEventReceived(ref CityPassEventEndedEvent evt) => SceneObject.SetActive(false);

    public void OnEventReceived(ref CityPassEventLoadedEvent evt) => RefreshVisuals();

    protected override void OnCreated()
    {
        this.Listen<CityPassEventStartedEvent>();
        this.Listen<CityPassEventEndedEvent>();
        this.Listen<CityPassEventLoadedEvent>();
        // OnClose is static and would keep a destroyed button and call it, so OnDestroyed must
        // take the handler off.
        CityPassView.OnClose += RefreshVisuals;
    }

    protected override void OnEnabled()
    {
        // On the first start the manager may come later; it then says that it has loaded.
        if (CityPassManager.HasInstance())
            RefreshVisuals();
    }

    protected override void OnStart() => RefreshButtonVisibility();

    protected override void OnDestroyed() => CityPassView.OnClose -= RefreshVisuals;

    /// <summary>
    /// The cast prevents whole-number division. The clamp stops at a full ring when points run past
    /// the step: 12 of 10 counts as 1.
    /// </summary>
    private float GetFillAmount(int points, int required) => RemapProgressToFillAmount(Math.Clamp((float)points / required, 0f, 1f));

    private void SetFill(float amount)
    {
        m_fillImage.FillAmount = amount;
        // The cap must turn with the fill, so both are set here. A quarter gives 0.75 * 360 = 270
        // degrees, a full ring 0.
        m_fillImageEndTransform.LocalRotation = Rotations.FromDegrees((1f - amount) * 360f);
    }

    private void ShowCollectLook(bool hasReward)
    {
        m_collectVisuals.SetActive(hasReward);
        m_defaultVisuals.SetActive(!hasReward);
    }
}
