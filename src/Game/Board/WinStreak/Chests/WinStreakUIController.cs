/*
 * Shows the win streak as a row of chests with a progress bar, a title and a glitter. Initialize
 * copies the streak from the shared WinStreakManager and puts the row at rest; it runs on
 * creation, when a session is initialized, and on the start screen also when that is enabled or
 * shown. OnPopupShown then plays what the context asks for. The fail screen works from the copied
 * streak and the success screen from the manager's live one, so the copy must be made before the
 * level changes the streak. Delayed openings and closings are dropped if the screen is shown again
 * meanwhile.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Board.WinStreak;

/// <summary>The row of four chests that shows the streak in the screens around a level.</summary>
public sealed partial class WinStreakUIController : Component, IEventHandler<SessionInitializedEvent>
{
    /// <summary>
    /// One chest for each win up to the full streak. Chest ids run from 1 to this number, and array
    /// indices are one lower.
    /// </summary>
    private const int ChestCount = WinStreakManager.FullStreak;

    private readonly WinStreakManager m_streak = WinStreakManager.Shared;
    private readonly WinStreakRewardCollection m_rewardCollection = EngineHost.Current.Assets.Get<WinStreakRewardCollection>("win_streak/rewards");
    private readonly WinStreakIconCollection m_iconCollection = EngineHost.Current.Assets.Get<WinStreakIconCollection>("win_streak/icons");

    private SizeDeltaProgressBar m_progressBar = null!;
    private UiText m_titleText = null!;
    private UiText m_unlockInfoText = null!;
    private WinStreakVisualLevel[] m_visualLevels = [];
    private SceneObject[] m_reachedMarks = [];
    private ParticleImage[] m_visualBgVfxSets = [];
    private WinStreakChestContext m_context;

    /// <summary>As it was when the level began.</summary>
    private int m_currentStreak;

    /// <summary>
    /// False in a replay, before the threshold is passed or with the streak switched off.
    /// Initialize and OnPopupShown then lock the chests.
    /// </summary>
    private bool m_winStreakEnabled;
    /// <summary>
    /// Goes up with each showing, so that a wait begun in an earlier one can tell that it is out of
    /// date.
    /// </summary>
    private int m_showCount;

    public float OpenDelay { get; set; } = 1f;

    public float CloseDelay { get; set; } = 1f;

    /// <summary>Each chest closes so many seconds after the one above it.</summary>
    public float CloseDelayIncrement { get; set; } = 0.1f;

    public float ProgressBarOpenFillDelay { get; set; } = 0.1f;

    public float ProgressBarCloseFillDelay { get; set; }

    /// <summary>The screen with which the panel shows; the nearest one above unless it is set.</summary>
    public UIIdentityOwner? IdentityOwner { get; set; }

    public bool IsReplay { get; private set; }

    /// <summary>Reads the streak, and shows all chests closed or locked.</summary>
    public void Initialize()
    {
        m_currentStreak = m_streak.RawStreak;
        IsReplay = m_streak.IsReplay;
        m_winStreakEnabled = m_streak.HasPassedThreshold && !IsReplay && WinStreakManager.IsStreakEnabled;
        m_titleText.SceneObject.SetActive(m_winStreakEnabled);
        // The first match wins. Fail is caught whole by the first arm, so the fourth is reached by
        // Success alone. Start with a streak of 3 names chest 3, while Start with 1 passes all
        // these arms and gets the plain title.
        m_titleText.Text = (m_context, m_currentStreak) switch
        {
            (WinStreakChestContext.Fail, _) or (WinStreakChestContext.Start, 0) => "Win Streak: win for a head start!",
            (WinStreakChestContext.Start, >= WinStreakManager.FullStreak) => $"Win Streak: chest {ChestCount} and rewards x2",
            (WinStreakChestContext.Start, > 1) => $"Win Streak: you get chest {m_currentStreak}",
            (_, >= WinStreakManager.FullStreak) => "Win Streak: rewards x2",
            _ => "Win Streak",
        };
        m_unlockInfoText.SceneObject.SetActive(!m_winStreakEnabled);
        foreach ((int index, WinStreakVisualLevel chest) in m_visualLevels.Index())
        {
            if (m_winStreakEnabled)
                chest.SetVisuals(m_rewardCollection.GetStep(index), m_iconCollection);
            chest.Trigger(m_winStreakEnabled ? WinStreakVisualLevel.ClosedIdle_Property : WinStreakVisualLevel.Locked_Property);
        }

        ShowProgress(animated: false, delay: 0f);
    }

    /// <param name="chestId">From 1 on, as in the other operations. One that isn't there is ignored.</param>
    public void SetOpened(int chestId) => Trigger(chestId, WinStreakVisualLevel.Idle_Property);

    public void SetClosed(int chestId) => Trigger(chestId, WinStreakVisualLevel.ClosedIdle_Property);

    public void OpenChest(int chestId) => Trigger(chestId, WinStreakVisualLevel.Open_Property);

    public void CloseChest(int chestId) => Trigger(chestId, WinStreakVisualLevel.Close_Property);

    public async Promise OpenChestDelayed(int index)
    {
        if (!await WaitInThisShow(OpenDelay))
            return;

        OpenChest(index);
        Announce(new WinStreakChestOpenEvent(), "rewards/chest_open");
        ShowProgress(animated: true, ProgressBarOpenFillDelay);
    }

    public async Promise CloseChestDelayed(int index)
    {
        // The highest chest goes first: with the default delays and four chests, chest 3 closes
        // after 1 + 0.1 × (4 - 3) = 1.1 seconds, chest 2 after 1.2 and chest 1 after 1.3.
        if (!await WaitInThisShow(CloseDelay + (CloseDelayIncrement * (ChestCount - index))))
            return;

        CloseChest(index);
        Announce(new WinStreakChestCloseEvent(), "rewards/chest_close");
        ShowProgress(animated: true, ProgressBarCloseFillDelay);
    }

    public void OnEventReceived(ref SessionInitializedEvent evt) => Initialize();

    protected override void OnCreated()
    {
        this.Listen<SessionInitializedEvent>();
        m_unlockInfoText.Text = $"Unlocks at Level {m_streak.ThresholdLevel}!";
        Initialize();
        // An owner set before creation is kept. One set later isn't listened to, as the
        // subscription is made only here.
        IdentityOwner ??= SceneObject.GetComponentInParent<UIIdentityOwner>();
        IdentityOwner?.OnShow += OnPopupShown;
    }

    protected override void OnEnabled()
    {
        if (m_context != WinStreakChestContext.Start)
            return;

        Initialize();
        if (m_winStreakEnabled)
            OpenUpTo(m_currentStreak);
    }

    /// <summary>The sounds of these events are the board's, which is silent once its session is over.</summary>
    private static void Announce<T>(T evt, string sound)
        where T : struct, IEvent
    {
        EventManager.Global.SendEvent(evt);
        if (GameSession.Current is null)
            Kit.Play(sound);
    }

    private void OnPopupShown()
    {
        m_showCount++;
        // The other two screens don't read the streak anew: m_currentStreak must keep the value
        // from before the level, which the fail screen still needs.
        if (m_context == WinStreakChestContext.Start)
            Initialize();

        // On fail the row starts from the streak that the level began with, so that there are
        // chests to close.
        int streak = !m_winStreakEnabled ? 0 : m_context == WinStreakChestContext.Fail ? m_currentStreak : m_streak.RawStreak;
        foreach (ParticleImage glitter in m_visualBgVfxSets)
            glitter.Stop();
        // Longer streaks share the last set: a streak of 6 with four chests plays index min(6, 4)
        // - 1 = 3.
        if (streak > 0)
            m_visualBgVfxSets[Math.Min(streak, ChestCount) - 1].Play();

        if (!m_winStreakEnabled)
        {
            foreach (WinStreakVisualLevel chest in m_visualLevels)
                chest.Trigger(WinStreakVisualLevel.Locked_Property);
            return;
        }

        // On success the newest chest is held back so that it can be seen to open: a streak of 3
        // opens chests 1 and 2 at once and chest 3 after OpenDelay. A streak of 5 opens all four
        // at once, and none is animated.
        OpenUpTo(m_context == WinStreakChestContext.Success ? streak - 1 : streak);
        if (m_context == WinStreakChestContext.Success && streak is >= 1 and <= ChestCount)
            OpenChestDelayed(streak).Forget();

        if (m_context != WinStreakChestContext.Fail)
            return;

        EventManager.Global.SendEvent(new WinStreakProgressLostEvent());
        for (int chestId = 1; chestId <= Math.Min(streak, ChestCount); chestId++)
            CloseChestDelayed(chestId).Forget();
    }

    private void OpenUpTo(int lastChestId)
    {
        for (int chestId = 1; chestId <= ChestCount; chestId++)
        {
            if (chestId <= lastChestId)
                SetOpened(chestId);
            else
                SetClosed(chestId);
        }
    }

    /// <summary>
    /// ElementAtOrDefault gives null for an index outside the array, also for the -1 that chest 0
    /// leads to, so nothing is triggered then.
    /// </summary>
    private void Trigger(int chestId, int trigger) => m_visualLevels.ElementAtOrDefault(chestId - 1)?.Trigger(trigger);

    /// <summary>
    /// Takes the live streak, on the fail screen too, so the bar moves to what is left while the
    /// chests close. A streak of 2 with four chests fills it to 0.5 and turns on the first two
    /// marks.
    /// </summary>
    private void ShowProgress(bool animated, float delay)
    {
        int streak = m_streak.RawStreak;
        m_progressBar.SetProgress((float)streak / ChestCount, streak, animated, delay);
        foreach ((int index, SceneObject mark) in m_reachedMarks.Index())
            mark.SetActive(index < streak);
    }

    /// <returns>False if the player has left the screen meanwhile.</returns>
    private async Promise<bool> WaitInThisShow(float seconds)
    {
        int show = m_showCount;
        await Promise.Wait(seconds);
        return show == m_showCount && IsRunning;
    }
}

/// <summary>Which screen the panel is on.</summary>
public enum WinStreakChestContext
{
    Start = 0,
    Fail = 1,
    Success = 2,
}
