using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.WinStreak;

/// <summary>
/// Counts the levels won in a row. A streak brings special pieces to the next level, and a full one doubles its rewards.
/// </summary>
public sealed partial class WinStreakManager :
    GameSystem<WinStreakManager>,
    IEventHandler<LevelSuccessEvent>,
    IEventHandler<LevelFailEvent>,
    IEventHandler<AddMovesPopUpClosedEvent>,
    IEventHandler<LevelQuitEvent>,
    IEventHandler<OnBoosterPlacementRequestedEvent>
{
    public const int FullStreak = 4;

    // What the difficulty knows of the player; threshold and replays make no difference to the first two.
    private const string WinsKey = "win_streak_raw";
    private const string LossesKey = "lose_streak_raw";
    private const string IsFullKey = "win_streak_full";

    /// <summary>The first level whose win counts.</summary>
    [Designer]
    private IntVariable m_thresholdLevel = null!;

    [Designer]
    private IntVariable m_longestStreak = null!;

    [Designer]
    private IntVariable m_streak = null!;

    [Designer]
    private IntVariable m_level = null!;

    [Designer]
    private IntVariable m_maxReachedLevel = null!;

    [Designer]
    private WinStreakRewardCollection m_winStreakRewardCollection = null!;

    private bool m_wasLastStreakFull;

    /// <summary>A level is won or lost once, however many ways there are to leave it.</summary>
    private bool m_isDecided;

    public static bool IsStreakEnabled => Config.Get("streak_enabled", true);

    public static bool IsStreak3Enabled => false;

    /// <summary>The one that all sessions share. Its questions can be asked between sessions too.</summary>
    public static WinStreakManager Shared => EngineHost.Current.Assets.Get<WinStreakManager>("systems/WinStreakManager");

    public bool IsReplay => m_level.Value < m_maxReachedLevel.Value;

    public int ThresholdLevel => m_thresholdLevel.Value;

    public bool HasPassedThreshold => m_level.Value >= m_thresholdLevel.Value;

    public bool HasStreak => RawStreak > 0;

    /// <summary>Which of the four chests stands for the streak, from 1 on; 1 also without a streak.</summary>
    public int Streak => Math.Clamp(RawStreak, 1, FullStreak);

    public int RawStreak => m_streak.Value;

    /// <summary>Whether the streak was full when the level began, and still is.</summary>
    public bool Has2xStreakReward => m_wasLastStreakFull && RawStreak >= FullStreak;

    private int StepCount => m_winStreakRewardCollection.Steps.Count;

    /// <summary>The index of the step whose rewards this level gets, or -1.</summary>
    public int GetCurrentStreak() => IsStreakEnabled && HasPassedThreshold && !IsReplay ? Math.Clamp(RawStreak - 1, -1, StepCount - 1) : -1;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_wasLastStreakFull = RawStreak >= FullStreak;
        m_isDecided = false;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        // The level's number is raised right after this.
        eventManager.AddListener<LevelSuccessEvent>(this, Priority.VeryHigh);
        eventManager.AddListener<LevelFailEvent>(this);
        ListenGlobally<AddMovesPopUpClosedEvent>(Priority.Critical);
        ListenGlobally<LevelQuitEvent>(Priority.Critical);
        eventManager.AddListener<InitializeBoardPlayableEvent>(this, Priority.VeryLow);
        eventManager.AddListener<OnBoosterPlacementRequestedEvent>(this);
        eventManager.AddListener<PreLevelBoosterPlacementFinishedEvent>(this);
        RewardSequenceCompleted = m_hasSequenceStarted = false;
    }

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        m_isDecided = true;
        Config.Transaction(WinsKey, static wins => wins + 1, 0);
        Config.Set(LossesKey, 0);
        if (IsReplay || evt.CompletedLevel < m_thresholdLevel.Value)
            return;

        m_streak.Add(1);
        if (HasPassedThreshold && RawStreak >= FullStreak)
            Config.Set(IsFullKey, 1);
        m_longestStreak.Value = Math.Max(m_longestStreak.Value, RawStreak);
    }

    public void OnEventReceived(ref LevelFailEvent evt)
    {
        if (evt.IsFromQuit)
            m_streak.Value = 0;
    }

    public void OnEventReceived(ref AddMovesPopUpClosedEvent evt) => CountLoss();

    public void OnEventReceived(ref LevelQuitEvent evt) => CountLoss();

    public void OnEventReceived(ref OnBoosterPlacementRequestedEvent evt) => evt.BoosterCount += Math.Clamp(RawStreak, 0, StepCount);

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        AbandonRewardSequence();
    }

    private void CountLoss()
    {
        if (m_isDecided)
            return;

        m_isDecided = true;
        Config.Set(WinsKey, 0);
        Config.Transaction(LossesKey, static losses => losses + 1, 0);
        Config.Set(IsFullKey, 0);
        if (!IsReplay)
            m_streak.Value = 0;
    }
}
