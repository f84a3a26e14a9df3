/*
 * Decides what a press of the play button leads to, and runs a tutorial that darkens the home
 * screen around that button. The sequence shows the overlay and waits on m_sequencePlaying, which
 * OnButtonClick clears through CloseButtonTutorial. A saved flag keeps the tutorial from running
 * again, and is also set when the player starts a level from the popup before the step was due to
 * run. Buying lives at home acts like a press of the button.
 */
using System.Numerics;
using Tallbrook.Analytics;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Framework.Tween;
using Tallbrook.LiveOps;
using Tallbrook.Meta;
using Tallbrook.Ui;
using Tallbrook.Ui.Events;

namespace Tallbrook.Screens;

/// <summary>What the play button does, and the step of the home screen's sequence that once makes the player press it.</summary>
public sealed class LevelStartButton :
    Component, IBlockSequence, IEventHandler<LivesPurchasedEvent>, IEventHandler<PreLevelPopupActionButtonClickedEvent>
{
    private const string TutorialKey = "DidForceButtonTutorialPlay";
    private const float FadeSeconds = 0.2f;

    private NavigationBar m_bar = null!;
    private CanvasGroupAlphaAnimation m_playButtonTutorial = null!;
    /// <summary>
    /// True from showing the tutorial until it is told to close; ExecuteSequenceAsync waits for it
    /// to fall.
    /// </summary>
    private bool m_sequencePlaying;

    public static bool DidTutorialPlay
    {
        get => Config.Get(TutorialKey, defaultValue: false);
        set => Config.Set(TutorialKey, value);
    }

    /// <summary>Hears that the button has opened the popup before a level.</summary>
    public IConsumer<bool>? StartToggleConsumer { get; set; }

    public void OnButtonClick()
    {
        // Comes first so that the waiting sequence is released whichever branch follows.
        CloseButtonTutorial();
        // Play means the furthest level reached, so the current level is set before the popup that
        // leads to it can open.
        UserInventory.Default.CurrentLevel.Value = UserInventory.Default.MaxReachedLevelValue;
        // Outside the league, running out of levels is handled first; the end of the league is
        // checked only if that doesn't apply.
        if (!CaptainsLeagueUtility.IsInLeagueScene && !RuntimeLevelDatabase.Instance.NextLevelExists())
        {
            PreLevelPopupEnterHelper.OfferLeague();
        }
        else if (PreLevelPopupEnterHelper.IsLeagueOver)
        {
            CaptainsLeagueManager.Instance.PlayEventEndSequence();
        }
        else
        {
            UIStatesDbConstants.PreLevel!.Enter();
            StartToggleConsumer?.Consume(true);
        }
    }

    /// <summary>Who buys lives at home wants to play.</summary>
    public void OnEventReceived(ref LivesPurchasedEvent evt)
    {
        // The event also reaches this component when the button isn't running, and then nothing
        // should open.
        if (m_bar.PlayButton.IsRunning)
            OnButtonClick();
    }

    /// <summary>Who has found the way to a level by himself, as from the town, needs no tutorial.</summary>
    public void OnEventReceived(ref PreLevelPopupActionButtonClickedEvent evt)
    {
        if (CanExecuteSequence())
            DidTutorialPlay = true;
    }

    /// <summary>
    /// Needs the setting, which counts as off when absent, and a furthest level of at least 3.
    /// </summary>
    public bool CanExecuteSequence() =>
        Config.Get("saga_enabled", defaultValue: false) && UserInventory.Default.MaxReachedLevelValue > 2 && !DidTutorialPlay;

    public bool WillExecuteBlockAction() => CanExecuteSequence();

    public async Promise ExecuteSequenceAsync()
    {
        using ScreenHold hold = new ScreenHold().UnblockInput();
        // Brings the home page into view first, as the step may start while another page is
        // showing.
        m_bar.OnButtonClick(MainMenuPageController.HomePage);
        ShowTutorial(true);
        // Saved as soon as the tutorial shows, not when the button is pressed, so leaving halfway
        // doesn't bring it back.
        DidTutorialPlay = true;
        // Ends when the tutorial is told to close, not when its fade of 0.2 seconds is over.
        await Promise.WaitUntil(() => !m_sequencePlaying);
    }

    /// <summary>
    /// Empty because this step hands out no rewards.
    /// </summary>
    public void CollectAllSequenceRewards()
    {
    }

    public void CloseButtonTutorial() => ShowTutorial(false);

    internal static LevelStartButton Add(Transform parent, NavigationBar bar)
    {
        Canvas overlay = parent.AddScreen("Play tutorial", CanvasOrder.Tutorial, isActive: false);
        overlay.Transform.AddFill(Kit.Dim);
        overlay.Transform.AddIcon("ui/otter_neutral", 480f).Pin(Alignment.Bottom, -300f, 1100f);
        LeagueText.Add(
            overlay.Transform.AddFrame(new Vector2(940f, 260f)).Pin(Alignment.Bottom, 0f, 780f)
                .AddParagraph("Win levels to earn\ntickets for the city!", width: 760f),
            "Win levels to collect wheels\nand lead the fleet!");
        Transform arrow = overlay.Transform.AddIcon("ui/pointer_arrow", 170f).Pin(Alignment.Bottom, 0f, 530f).Transform;
        arrow.SceneObject.AddComponent<LocalScaleAnimation>(a =>
        {
            a.Target = arrow;
            a.OutValue = Vector3.One;
            a.SetIn(new Vector3(1.15f), 0.45f, JTEase.InOutSine);
            a.Loop = true;
        });
        CanvasGroupAlphaAnimation fade = overlay.SceneObject.AddComponent<CanvasGroupAlphaAnimation>(a =>
        {
            a.Target = overlay.SceneObject.AddComponent<CanvasGroup>();
            a.SetIn(1f, FadeSeconds, JTEase.OutQuad);
            a.SetOut(0f, FadeSeconds, JTEase.InQuad);
        });
        // Clears up only after the fade, when the overlay no longer covers anything; doing it in
        // ShowTutorial would cut the fade short.
        fade.OnOutCompleted.Add(() =>
        {
            overlay.SceneObject.SetActive(false);
            bar.Wheel.Canvas.OverridesSorting = false;
        });
        // The bar has to be assigned here, since OnCreated reads it to hook up the button.
        return new SceneObject("Level start", parent).AddComponent<LevelStartButton>(b =>
        {
            b.m_bar = bar;
            b.m_playButtonTutorial = fade;
            b.StartToggleConsumer = bar.ReportAtHome(AnalyticsToggleType.Board_Entry);
        });
    }

    protected override void OnCreated()
    {
        // Joins the sequence on creation, so its place among the steps follows from when Add is
        // called.
        HomeSequence.Steps.AddChildRuntime(this);
        m_bar.PlayButton.Clicked.Add(OnButtonClick);
        this.Listen<PreLevelPopupActionButtonClickedEvent>();
    }

    /// <summary>
    /// Heard only while enabled, with OnDisabled as the matching removal; the other event is hooked
    /// up once in OnCreated.
    /// </summary>
    protected override void OnEnabled() => EventManager.Global.AddListener<LivesPurchasedEvent>(this);

    protected override void OnDisabled() => EventManager.Global.RemoveListener<LivesPurchasedEvent>(this);

    private void ShowTutorial(bool isShown)
    {
        // One assignment sets both the flag and the blocking of the pointer, so on closing the
        // overlay lets presses through at once, while it is still fading.
        m_sequencePlaying = m_playButtonTutorial.Target.BlocksPointer = isShown;

        // The wheel stays in front of the dark until that has gone.
        if (isShown)
        {
            // The overlay is built inactive and switched off after each fade, so it must be active
            // before it can animate in.
            m_playButtonTutorial.SceneObject.SetActive(true);
            m_bar.Wheel.Canvas.OverridesSorting = true;
        }

        m_playButtonTutorial.Animate(isShown);
    }
}
