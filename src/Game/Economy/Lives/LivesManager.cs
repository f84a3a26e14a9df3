using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Economy.Events;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>Takes a life for a level given up and gives lives back as time passes, also while the game is closed.</summary>
public sealed class LivesManager :
    SingletonBehaviour<LivesManager>,
    IEventHandler<LivesPurchasedEvent>,
    IEventHandler<AddMovesPopUpClosedEvent>,
    IEventHandler<UnlimitedLivesStartEvent>,
    IEventHandler<LevelQuitEvent>,
    IEventHandler<SessionInitializedEvent>,
    IEventHandler<LevelFailEvent>
{
    public const string LivesRegenerationCountdownKey = "LivesRegenerationCountdownKey";
    public const string UnlimitedLivesCountdownKey = "UnlimitedLivesCountdownKey";

    private readonly ActionAsset m_triggerUnlimitedLivesAction = ActionAsset.GetActionAsset("StartUnlimitedLives")!;

    /// <summary>Seconds that the shop has granted and the action will start.</summary>
    private readonly FloatVariable m_unlimitedLivesDuration = Variable.Get<FloatVariable>("Float_UnlimitedLivesDuration");

    private readonly IntVariable m_livesCount = UserInventory.Default.LivesVariable;

    /// <summary>Minutes for each life.</summary>
    private readonly FloatVariable m_liveRegenerationTime = Variable.Get<FloatVariable>("Float_LifeRegenerationMinutes");

    private int? m_lostSessionId;

    /// <summary>Seconds for each life.</summary>
    public float RegenerationTime => m_liveRegenerationTime.Value * 60f;

    public bool IsRegenerating => Countdowns.CountdownExistsRepeating(LivesRegenerationCountdownKey);

    /// <summary>Until the next life. To be read only while <see cref="IsRegenerating"/>.</summary>
    public long RegenerationCountdownRemainingTimeMs => Countdowns.GetRemainingTimeRepeating(LivesRegenerationCountdownKey);

    public bool HasUnlimitedLives => Countdowns.CountdownExists(UnlimitedLivesCountdownKey);

    /// <summary>To be read only while <see cref="HasUnlimitedLives"/>.</summary>
    public long UnlimitedCountdownRemainingTimeMs => Countdowns.GetRemainingTime(UnlimitedLivesCountdownKey);

    /// <summary>Whether a refill would give the player anything. The maximum may rise while his lives are unlimited.</summary>
    public bool CanRefill => m_livesCount.Value < m_livesCount.Max && !HasUnlimitedLives;

    private static CountdownManager Countdowns => CountdownManager.Instance;

    /// <summary>Fills the lives up to the maximum at most. More of them, which a season has left over, stay.</summary>
    public void IncreaseLives(int increaseAmount)
    {
        int lives = Math.Max(m_livesCount.Min, m_livesCount.Value + increaseAmount);
        if (lives >= m_livesCount.Max)
        {
            // Stopping writes the save, which must have the lives by then.
            m_livesCount.Value = Math.Max(m_livesCount.Value, m_livesCount.Max);
            Countdowns.StopCountdown(LivesRegenerationCountdownKey);
            return;
        }

        m_livesCount.Value = lives;
        if (IsRegenerating)
            Countdowns.ResetRepeatCount(LivesRegenerationCountdownKey);
        else
            StartCountdown(LivesRegenerationCountdownKey, RegenerationTime);
    }

    public void DecreaseLives()
    {
        if (HasUnlimitedLives)
            return;

        bool hadLife = m_livesCount.Value > m_livesCount.Min;
        m_livesCount.Value = Math.Max(m_livesCount.Min, m_livesCount.Value - 1);
        if (hadLife && !IsRegenerating)
            StartCountdown(LivesRegenerationCountdownKey, RegenerationTime);
    }

    public void SetLivesMax()
    {
        if (m_livesCount.Value < m_livesCount.Max)
            IncreaseLives(m_livesCount.Max - m_livesCount.Value);
    }

    /// <summary>Gets to the number the way a player would, so that the countdown fits it.</summary>
    [PublicAPI]
    public void SetLivesAdmin(int lives)
    {
        int difference = lives - m_livesCount.Value;
        if (difference > 0)
            IncreaseLives(difference);
        for (; difference < 0; difference++)
            DecreaseLives();
    }

    public void OnEventReceived(ref LivesPurchasedEvent evt) => Countdowns.StopCountdown(LivesRegenerationCountdownKey);

    public void OnEventReceived(ref AddMovesPopUpClosedEvent evt) => PayForLostLevel();

    public void OnEventReceived(ref LevelQuitEvent evt) => PayForLostLevel();

    public void OnEventReceived(ref SessionInitializedEvent evt) => GameSession.Current?.EventManager.AddListener<LevelFailEvent>(this);

    /// <summary>Who gives up may try again at once, without leaving the level.</summary>
    public void OnEventReceived(ref LevelFailEvent evt)
    {
        if (evt.IsFromQuit)
            PayForLostLevel();
    }

    public void OnEventReceived(ref UnlimitedLivesStartEvent evt)
    {
        if (evt.ClearExistingCountdowns)
            Countdowns.StopCountdown(UnlimitedLivesCountdownKey);

        if (HasUnlimitedLives)
        {
            Log.Message($"Already has unlimited lives, adding time to countdown: {evt.Duration}");
            Countdowns.AddTimeToCountdown(UnlimitedLivesCountdownKey, TimeUtility.SecToMs(evt.Duration));
        }
        else
        {
            Log.Message($"Starting unlimited lives countdown: {evt.Duration}");
            StartCountdown(UnlimitedLivesCountdownKey, evt.Duration);
        }

        IncreaseLives(m_livesCount.Max);
    }

    protected override void OnCreated()
    {
        if (!SetupInstance(persistOnLoad: false))
            return;

        this.Listen<LivesPurchasedEvent>();
        this.Listen<AddMovesPopUpClosedEvent>();
        this.Listen<UnlimitedLivesStartEvent>();
        this.Listen<LevelQuitEvent>();
        this.Listen<SessionInitializedEvent>();
        m_triggerUnlimitedLivesAction.OnExecuted.Add(_ => OnUnlimitedLivesActionTriggered());
    }

    protected override void OnUpdate()
    {
        if (Countdowns.CountdownExistsRepeating(UnlimitedLivesCountdownKey))
        {
            if (Countdowns.GetRepeatCount(UnlimitedLivesCountdownKey) < 1)
                return;

            Countdowns.StopCountdown(UnlimitedLivesCountdownKey);
            IncreaseLives(m_livesCount.Max);
        }
        else if (!IsRegenerating)
        {
            // The save may have lost the countdown, or the maximum has risen.
            if (m_livesCount.Value < m_livesCount.Max)
                IncreaseLives(0);
        }
        else if (Countdowns.GetRepeatCount(LivesRegenerationCountdownKey) is > 0 and int periods)
        {
            IncreaseLives(periods);
        }
    }

    private static void StartCountdown(string key, float seconds) =>
        Countdowns.StartCountdown(key, TimeUtility.SecToMs(seconds), isPersistent: true, includeOfflineTime: true);

    /// <summary>Who declines more moves and then leaves has lost one level, not two.</summary>
    private void PayForLostLevel()
    {
        int? sessionId = GameSession.Current?.Id;
        if (sessionId is not null && sessionId == m_lostSessionId)
            return;

        m_lostSessionId = sessionId;
        DecreaseLives();
    }

    private void OnUnlimitedLivesActionTriggered()
    {
        float seconds = m_unlimitedLivesDuration.Value;
        m_unlimitedLivesDuration.Value = 0f;
        EventManager.Global.SendEvent(new UnlimitedLivesStartEvent(seconds));
    }
}
