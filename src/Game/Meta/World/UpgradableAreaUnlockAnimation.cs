/*
 * Leads the player into the next area. Both the scene change request after a chest and the home
 * screen's sequence end in SequenceLoop, which moves the save, starts PlayAnimations and waits for
 * m_isAnimationCompleted. PlayAnimations breaks the lock and then arms the button through
 * m_awaitsTap; the tap loads the scene, brings the bars back and sets the flag that ends the wait.
 */
using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Meta.Events;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Meta;

/// <summary>Opens the next area: right after a completed one's chest, or as a step of the home screen if that was missed.</summary>
public sealed partial class UpgradableAreaUnlockAnimation : Component, IBlockSequence, IEventHandler<MetaSceneChangeRequestEvent>
{
    private const float AfterChestSeconds = 0.3f;
    private const float BarsLeaveSeconds = 0.65f;
    private const float BeforeUnlockSeconds = 0.1f;
    private const float BarsReturnSeconds = 0.55f;

    [Designer]
    private float m_newBackgroundShowDuration = 0.5f;

    /// <summary>
    /// Taken in PlayAnimations and released after the tap, which also unlocks the navigation bar.
    /// </summary>
    private ScreenHold? m_bars;
    private bool m_awaitsTap;
    private bool m_isAnimationCompleted;

    private static GlobalInputBlocker Blocker => GlobalInputBlocker.Instance;

    /// <summary>In the league it waits for the town, which would come up in the middle of the sea.</summary>
    public bool CanExecuteSequence() =>
        !CaptainsLeagueUtility.IsInLeagueScene && !WorldView.Instance.IsCurrentFirst && WorldView.Instance.WillUnlockCollection();

    public bool WillExecuteBlockAction() => CanExecuteSequence();

    public void CollectAllSequenceRewards()
    {
    }

    public Promise ExecuteSequenceAsync() => SequenceLoop(WorldView.Instance.NextCity);

    /// <summary>Makes the area current at once, and completes when the player has arrived in it.</summary>
    public Promise SequenceLoop(City city)
    {
        // Clears what an earlier run may have left, as the same screen serves each unlock.
        m_lockParticle.Stop();
        m_lockParticle.Clear();
        m_buttonAnimator.Enabled = false;
        m_button.Transform.LocalScale = Vector3.Zero;
        AreaSave.MoveTo(city);
        // Must precede SetCity, which draws the card at once: MoveTo has already made the area
        // current, and the card would show up unlocked.
        m_cityInfoView.SetIsInAnimation(true);
        m_cityInfoView.SetCity(city);
        m_isAnimationCompleted = false;
        PlayAnimations().Forget();
        return Promise.WaitUntil(() => m_isAnimationCompleted);
    }

    public async Promise PlayAnimations()
    {
        Blocker.BlockInput(ignoreBlockable: false);
        m_bars = new ScreenHold().OnRelease(() => EventManager.Global.SendEvent(new ChangeNavigationBarLockStateRequest(false))).HideBars();
        // Even if a step throws, the player gets the button and his input back; without them
        // SequenceLoop would wait forever.
        try
        {
            EventManager.Global.SendEvent(new UpgradeProgressViewVisibilityChangedEvent(false));
            EventManager.Global.SendEvent(new ChangeNavigationBarLockStateRequest(true));
            await Promise.Wait(BarsLeaveSeconds);
            m_fadeAnimation.SceneObject.SetActive(true);
            m_fadeAnimation.AnimateIn();
            // Waits for the fade of 0.8 seconds and 0.1 more, so the lock breaks in full view.
            await Promise.Wait(m_fadeAnimation.Animations[0].GetInDuration() + BeforeUnlockSeconds);
            BreakLock();
            await m_cityInfoView.FadeBlurImage(false);
            // With the flag gone, UpdateView redraws the card from the area's real state and
            // switches the faded veil off.
            m_cityInfoView.SetIsInAnimation(false);
            m_cityInfoView.UpdateView();
        }
        finally
        {
            m_awaitsTap = true;
            m_buttonScaleAnimation.AnimateIn();
            Blocker.UnblockInput();
        }
    }

    public void OnButtonClicked()
    {
        // Lets one tap through for each run, so a second press during the way out doesn't load
        // another scene.
        if (!m_awaitsTap)
            return;
        m_awaitsTap = m_buttonAnimator.Enabled = false;
        m_buttonScaleAnimation.AnimateOut();
        OnButtonClickedAsync().Forget();
    }

    /// <summary>Leaves input blocked, for whoever started the unlock to give back.</summary>
    public async Promise OnButtonClickedAsync()
    {
        try
        {
            Blocker.BlockInput(ignoreBlockable: false);
            m_fadeAnimation.AnimateOut();
            await DI.Resolve<SagaManager>().LoadNextScene();
            await Promise.Wait(m_newBackgroundShowDuration);
        }
        finally
        {
            // Runs even if loading fails: the bars return, and the flag is set after they have had
            // time to, which lets SequenceLoop complete.
            m_bars?.Dispose();
            await Promise.Wait(BarsReturnSeconds);
            m_isAnimationCompleted = true;
        }
    }

    public async Promise OnAreaCompleted()
    {
        try
        {
            Blocker.BlockInput(ignoreBlockable: false);
            await Promise.Wait(AfterChestSeconds);
            await ExecuteSequenceAsync();
        }
        finally
        {
            // Gives back the input that OnButtonClickedAsync left blocked. The event then clears
            // the upgrade view's m_isPlayingCompleteAnimation.
            Blocker.UnblockInput();
            EventManager.Global.SendEvent(new MetaSceneChangedEvent());
        }
    }

    public void OnEventReceived(ref MetaSceneChangeRequestEvent evt)
    {
        // Ends the block that the upgrade view set when the area was completed; OnAreaCompleted
        // sets its own if an unlock follows.
        Blocker.UnblockInput();
        // Without a BuildingManager this is false, and the request does no more than free the
        // input.
        bool isCompleted = DI.TryResolve<BuildingManager>(out BuildingManager? manager) && manager.GetProgress().IsCompleted;
        if (isCompleted && SagaSceneHandler.Instance.HasNextUpgradableScene(-1))
            OnAreaCompleted().Forget();
    }

    protected override void OnCreated()
    {
        DI.Bind(this);
        this.Listen();
        HomeSequence.Steps.AddChildRuntime(this);
        m_button.Clicked.Add(OnButtonClicked);
        m_buttonScaleAnimation.OnInCompleted.Add(() => m_buttonAnimator.Enabled = true);
        // The screen goes off only once it has faded out, not when the fade starts.
        m_fadeAnimation.OnOutCompleted.Add(() => m_fadeAnimation.SceneObject.SetActive(false));
    }

    private void BreakLock()
    {
        m_lockParticle.Transform.Position = m_cityInfoView.LockImage.Transform.Position;
        m_lockParticle.Play();
        // Hidden by hand, because the card still counts as locked until the veil has faded.
        m_cityInfoView.LockImage.Enabled = false;
        Kit.Play("town/unlock");
    }
}
