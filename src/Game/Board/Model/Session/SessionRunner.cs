using System.Diagnostics.CodeAnalysis;
using JetBrains.Annotations;
using Tallbrook.Analytics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.View;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Platform;

namespace Tallbrook.Board.Model;

/// <summary>Starts and ends sessions, one at a time. Whoever wants one sends a <see cref="SessionStartRequest"/>.</summary>
[SuppressMessage("Promises", "TALL003", Justification = "It waits before there is a session.")]
public sealed class SessionRunner : SingletonBehaviour<SessionRunner>, IEventHandler<SessionStartRequest>, IEventHandler<SessionInfoRequest>
{
    private const string MemoryUsageMessage = "unmanaged_memory_usage";
    private const string DefaultModeName = "na";
    private const long RetryDelayMs = 100;
    private const float PlayTestDelaySeconds = 0.25f;

    public SessionConfigAsset Config { get; set; } = null!;

    public IReadOnlyList<GameModeAsset> GameModes { get; set; } = [];

    /// <summary>The pools from which the board rents. Everything comes back when a session ends.</summary>
    public IReadOnlyList<PrefabPool> PoolsInScene { get; set; } = [];

    /// <summary>A level that is being tried out. It starts by itself soon after the scene.</summary>
    public LevelV2? PlayTestLevel { get; set; }

    public GameSession? CurrentSession { get; private set; }

    /// <summary>The mode with the default name, or the first one.</summary>
    public GameModeAsset CurrentModeAsset => TryGetGameModeWithName(DefaultModeName, out GameModeAsset? mode) ? mode : GameModes[0];

    private static IntVariable CurrentLevel => UserInventory.Default.CurrentLevel;

    /// <summary>Lets the board's scene play. A <see cref="SessionStartRequest"/> without a level then starts the player's next one.</summary>
    public static SessionRunner AddTo(SceneObject owner) => owner.AddComponent<SessionRunner>(runner =>
    {
        AssetStore assets = EngineHost.Current.Assets;
        runner.Config = assets.Get<SessionConfigAsset>("modes/session");
        runner.GameModes = assets.GetAll<GameModeAsset>("modes");
    });

    public void OnEventReceived(ref SessionStartRequest evt)
    {
        Log.Message("Level start request received");
        EndSession(quit: false, appQuit: false);
        LevelV2? level = evt.Level;
        if (level is null)
        {
            level = RuntimeLevelDatabase.Instance.GetNextLevel();
            if (level is null)
                return;
            Variable.Get<IntVariable>("Int_ActualLevelNumber").Value = CurrentLevel.Value;
        }

        StartLevel(level, evt.TriggerType);
        // Nobody should have to give up a level in which there is nothing to play.
        if (CurrentSession?.GetSystem<BoardInitializer>() is { IsBoardFilled: false })
            EndSession(quit: false, appQuit: false);
        if (CurrentSession is not null)
            EventManager.Global.SendEvent(new SessionStartedEvent());
    }

    public void OnEventReceived(ref SessionInfoRequest evt)
    {
        evt.GameModeAsset = CurrentModeAsset;
        evt.NextLevel = RuntimeLevelDatabase.Instance.GetNextLevel();
    }

    /// <summary>Ends the session that is running, if there is one, and starts another.</summary>
    /// <exception cref="KeyNotFoundException">A system or a part of the scene is missing.</exception>
    public void StartLevel(LevelV2 level, GameSessionTriggerType triggerType)
    {
        EndSession(quit: false, appQuit: false);
        GameModeAsset mode = CurrentModeAsset;
        Log.Message($"Starting session with mode {mode.Name}, level manifest {level.OwnerManifest} and level {level.Name}");
        GameSession session = new(Config, mode, level, triggerType);
        CurrentSession = session;
        try
        {
            LevelItemDatabase.Initialize(session.ItemDatabase, level);
            session.Initialize();
            AppPerformanceMonitor.StartMonitoring(PerformanceMonitoringContext.LEVEL);
        }
        catch when (session.IsCurrent)
        {
            EndSession(quit: false, appQuit: false);
            throw;
        }
    }

    /// <summary>Starts the level in the next frame.</summary>
    [PublicAPI]
    public async Promise StartLevelDelayed(LevelV2 level, GameSessionTriggerType trigger)
    {
        await Promise.NextFrame();
        if (this.Exists())
            StartLevel(level, trigger);
    }

    public bool TryGetGameModeWithName(string remoteGameModeName, [NotNullWhen(true)] out GameModeAsset? gameMode) =>
        (gameMode = GameModes.FirstOrDefault(mode => mode.RemoteName == remoteGameModeName)) is not null;

    /// <param name="quit">Whether the player leaves the level unfinished.</param>
    /// <param name="appQuit">Whether the program ends.</param>
    public void EndSession(bool quit, bool appQuit)
    {
        if (CurrentSession is not { } session)
            return;
        EngineLog.Info($"Ending session: quit={quit}, appQuit={appQuit}");
        if (quit || appQuit)
            session.NotifyQuit();
        if (appQuit)
            session.NotifyAppQuit();
        // Whoever was told may have ended the session himself.
        if (CurrentSession != session)
            return;
        CurrentSession = null;
        session.Dispose(quit || appQuit);
        EffectPools.RecallAll();
        foreach (PrefabPool pool in PoolsInScene)
            pool.RecallAllInstances();
        foreach (PrefabPool pool in PoolsInScene)
            pool.Truncate();
        // The home screen may have taken over already.
        if (AppPerformanceMonitor.OpenContext == PerformanceMonitoringContext.LEVEL)
            AppPerformanceMonitor.EndMonitoring(PerformanceMonitoringContext.LEVEL);
    }

    /// <summary>Starts the next level of the player's sequence after a won one, or goes home where it can't begin.</summary>
    public void ContinueSuccess(bool incrementLevel, GameSessionTriggerType triggerType)
    {
        EndSession(quit: false, appQuit: false);
        EngineLog.Info("Continue success");
        if (incrementLevel)
            CurrentLevel.Value++;
        EventManager.Global.SendEvent(new SessionStartRequest(null, triggerType));
        if (CurrentSession is null)
            LevelQuitHelper.TryQuit(quit: false);
    }

    /// <summary>Starts the same level again, a moment later.</summary>
    [PublicAPI]
    public void ContinueFail()
    {
        if (CurrentSession is { } session)
            DI.Resolve<TimedScheduler>().ScheduleOffset(new ContextParams(session.Level), RetryDelayMs, Retry);
    }

    public void Next() => PlayLevel(CurrentLevel.Value + 1);

    [PublicAPI]
    public void Prev() => PlayLevel(CurrentLevel.Value - 1);

    [PublicAPI]
    public void Restart() => PlayLevel(CurrentLevel.Value);

    /// <summary>Makes the level the one that the player has reached, and starts it.</summary>
    /// <param name="number">The first level is 1.</param>
    public void PlayLevel(int number)
    {
        CurrentLevel.Value = number;
        EventManager.Global.SendEvent(new SessionStartRequest(null, GameSessionTriggerType.None));
    }

    protected override void OnCreated()
    {
        if (!SetupInstance(persistOnLoad: false))
            return;
        this.Listen<SessionStartRequest>();
        this.Listen<SessionInfoRequest>();
        MessagingClient.Instance.On(MemoryUsageMessage, static _ =>
            MessagingClient.Instance.Broadcast(new Message(MemoryUsageMessage, UnmanagedMemory.GetSummary())));
        EngineHost.Current.Quitting += OnQuitting;
    }

    protected override void OnStart()
    {
        if (PlayTestLevel is not null)
            StartPlayTestAsync(PlayTestLevel).Forget();
    }

    protected override void OnDestroyed() => EngineHost.Current.Quitting -= OnQuitting;

    private static void Retry(ref ScheduledEventData data, long now) =>
        EventManager.Global.SendEvent(new SessionStartRequest((LevelV2)data.ContextParameters.Context1!, GameSessionTriggerType.None));

    /// <summary>Who closes the window with his goals met has won.</summary>
    private void OnQuitting()
    {
        bool isWon = CurrentSession is { IsInitialized: true, CompletionManager.AreGoalsDone: true };
        if (isWon && CurrentSession!.IsActive)
        {
            CurrentSession.GetSystem<RemainingMoveReward>()!.SkipBeforeQuit();
            CurrentSession.NotifyAppQuit();
            CurrentSession.NotifySuccess();
        }

        EndSession(quit: !isWon, appQuit: !isWon);
    }

    private async Promise StartPlayTestAsync(LevelV2 level)
    {
        await Promise.NextFrame();
        await Promise.NextFrame();
        await Promise.Wait(PlayTestDelaySeconds);
        await Promise.NextFrame();
        if (this.Exists())
            EventManager.Global.SendEvent(new SessionStartRequest(level, GameSessionTriggerType.None));
    }
}
