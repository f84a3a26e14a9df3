using JetBrains.Annotations;
using Tallbrook.Board.Analytics;
using Tallbrook.Board.Difficulty;
using Tallbrook.Board.Events;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Economy;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Memory;
using Tallbrook.Framework.Tween;
using Tallbrook.Ui.Events;

namespace Tallbrook.Board.Model;

/// <summary>
/// One play of one level. Its systems are there once they have been bound; most are gone when the session ends. Any event and
/// any step of its time may end it, so whoever goes on afterwards asks <see cref="IsCurrent"/> first.
/// </summary>
public sealed partial class GameSession :
    IBeforeUpdateSubscriber,
    IAfterLateUpdateSubscriber,
    IEventHandler<LoadingScreenHiddenEvent>,
    IEventHandler<LevelSuccessEvent>,
    IEventHandler<LevelFailEvent>,
    IEventHandler<LevelFail_AddMovesEvent>
{
    private const int FixedStepMs = 20;

    private readonly IUpdateSubscriptionManager m_updates = DI.Resolve<IUpdateSubscriptionManager>();
    private bool m_isDisposed;

    public GameSession(SessionConfigAsset configAsset, GameModeAsset asset, LevelV2 level, GameSessionTriggerType startTrigger)
    {
        Config = configAsset ?? throw new ArgumentNullException(nameof(configAsset), "Config is null");
        GameMode = asset;
        Level = level.CopyForPlay();
        StartTrigger = startTrigger;
        SceneName = asset.GetSceneName();
        SceneDependencyContainer = asset.GetSceneDependencyContainer();
        List<GameSystem> systems = new(64);
        asset.GetSystems(systems);
        Systems = systems;
        ItemDatabase = asset.GetItemDatabase();
        ItemDatabase.Initialize();
        FixedLoop.RunDelayed(0, new ContextParams(this), SendFixedUpdate);
        Current = this;
    }

    /// <summary>The newest session, from its construction until it ends.</summary>
    public static GameSession? Current { get; private set; }

    public SessionConfigAsset Config { get; }

    public GameModeAsset GameMode { get; }

    [PublicAPI]
    public string SceneName { get; }

    public LevelV2 Level { get; }

    public GameSessionTriggerType StartTrigger { get; }

    /// <summary>Whether the loading screen covers the board at first. Its systems are activated when the player sees it.</summary>
    public bool StartsUnderLoadingScreen =>
        StartTrigger is GameSessionTriggerType.ForceContinue or GameSessionTriggerType.PreLevelPopup or GameSessionTriggerType.FirstOpen;

    /// <summary>Drawn anew for each session.</summary>
    public int Id { get; } = RandomCache.Next(0, int.MaxValue);

    /// <summary>True from the end of <see cref="Initialize"/> until the session ends.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Whether the level is still being played.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whatever waits asks this before it goes on: the systems may serve another session by then.</summary>
    public bool IsCurrent => Current == this;

    /// <summary>In the order of their steps.</summary>
    public IReadOnlyList<GameSystem> Systems { get; private set; }

    public ItemDatabase ItemDatabase { get; }

    /// <summary>Lives as long as the session.</summary>
    public IDependencyContainer BoardDependencyContainer { get; } = new DependencyContainer(nameof(BoardDependencyContainer), 128);

    /// <summary>Holds the objects of the board's scene and outlives the session.</summary>
    public IDependencyContainer SceneDependencyContainer { get; }

    /// <summary>Steps of 20 ms in which everything happens that changes the board.</summary>
    public FixedLoop FixedLoop { get; } = new(FixedStepMs, 256);

    /// <summary>The board's bus.</summary>
    public EventManager EventManager => BoardEventManager.EventManager;

    public TweenManager TweenManager { get; } = DI.Resolve<TweenManager>();

    public BoardEventManager BoardEventManager { get; private set; } = null!;

    public BoardManager BoardManager { get; private set; } = null!;

    public BoardStabilityManager StabilityManager { get; private set; } = null!;

    public BoardViewManager BoardViewManager { get; private set; } = null!;

    public BoardCameraManager CameraManager { get; private set; } = null!;

    public ItemManager ItemManager { get; private set; } = null!;

    public WinConditionManager WinConditionManager { get; private set; } = null!;

    public MoveCounter MoveCounter { get; private set; } = null!;

    public LevelCompletionManager CompletionManager { get; private set; } = null!;

    public LinkDamageManager LinkDamageManager { get; private set; } = null!;

    public GraphicManager GraphicManager { get; private set; } = null!;

    public GravityManager GravityManager { get; private set; } = null!;

    public SlotRenderer SlotRenderer { get; private set; } = null!;

    public InputManager InputManager { get; private set; } = null!;

    public DeterministicRandom Random { get; private set; } = null!;

    public TimeManager TimeManager { get; private set; } = null!;

    public AudioManager AudioManager { get; private set; } = null!;

    public AnalyticsObserver AnalyticsObserver { get; private set; } = null!;

    public DynamicDifficultyManager DynamicDifficultyManager { get; private set; } = null!;

    public TutorialManager TutorialManager { get; private set; } = null!;

    /// <summary>Takes the systems through their steps and starts the session's time.</summary>
    /// <exception cref="KeyNotFoundException">A system or a part of the scene is missing. The session must be disposed.</exception>
    public void Initialize()
    {
        if (IsInitialized)
        {
            EngineLog.Exception(new InvalidOperationException("GameSession is already initialized!"));
            return;
        }

        Log.Breadcrumb($"SessionStart: Level = {UserInventory.Default.CurrentLevelValue}, UMH count = {UnmanagedMemory.GetHandleCount()}");
        EngineLog.Info($"Initializing game session for level {Level.Name} with flags: {Level.Flags:F}");
        IsActive = true;
        RunStep("Failed to set overridable fields for system ", system => system.SetOverridableFields(Level));
        SceneDependencyContainer.Resolve<BoardViewManager>().PrepareForSession(this);
        foreach (GameSystem system in Systems)
        {
            system.Session = this;
            system.Width = Level.Width;
            system.Height = Level.Height;
            system.SlotCount = Level.SlotCount;
        }

        RunStep("Failed to create system ", system =>
        {
            if (!system.IsCreated)
                system.OnCreate(this);
        });
        RunStep("Failed to bind dependencies for system ", system => system.BindDependencies(this, BoardDependencyContainer, SceneDependencyContainer));
        ResolveSharedSystems();
        RunStep("Failed to resolve dependencies for system ", system => system.ResolveDependencies(this, BoardDependencyContainer, SceneDependencyContainer));
        EventManager.Clear();
        RunStep("Failed to subscribe to events for system ", system => system.SubscribeToEvents(this, EventManager));
        RunStep("Failed to initialize system ", system => system.Initialize(this));
        RunStep("Failed to late initialize system ", system => system.LateInitialize(this));
        if (!IsCurrent)
            return;
        if (StartsUnderLoadingScreen)
            EventManager.Global.AddListener<LoadingScreenHiddenEvent>(this);
        else
            ActivateSystems();
        if (IsCurrent)
            Begin();
    }

    /// <summary>The bound T, or the first system that is one. Null if there is none, which is logged.</summary>
    public T? GetSystem<T>()
        where T : class
    {
        if (BoardDependencyContainer.CanResolve<T>())
            return BoardDependencyContainer.Resolve<T>();
        T? system = Systems.OfType<T>().FirstOrDefault();
        if (system is null)
            Log.Exception(new InvalidOperationException($"System {typeof(T).Name} not found"));
        return system;
    }

    /// <summary>Tells the systems that the player sees the board.</summary>
    public void ActivateSystems() => RunStep("Failed to activate system ", system => system.Activate(this));

    /// <summary>Tells everybody that the level is won. It reaches the disk in one write with all that it has earned.</summary>
    public void NotifySuccess() =>
        GlobalSave.SaveTogether(() => EventManager.SendEvent(new LevelSuccessEvent(UserInventory.Default.CurrentLevelValue)));

    /// <summary>Tells everybody that the player leaves the level.</summary>
    public void NotifyQuit()
    {
        EventManager.Global.SendEvent(new LevelQuitEvent());
        RunStep("Failed to notify system ", static system => system.OnSessionQuit(), " about session quit");
    }

    public void NotifyAppQuit() =>
        RunStep("Failed to notify system ", static system => system.OnApplicationQuit(), " about application quit");

    /// <summary>Ends the session, also one whose start failed. A second call does nothing.</summary>
    public void Dispose(bool isQuitting)
    {
        if (m_isDisposed)
            return;
        m_isDisposed = true;
        Log.Breadcrumb($"SessionDispose: {(isQuitting ? "Quit" : "Normal")}, UMH count = {UnmanagedMemory.GetHandleCount()}");
        if (IsInitialized)
            Framework.Core.Config.Set("m_last_session_id", Id);
        IsInitialized = false;
        m_updates.Unsubscribe((IBeforeUpdateSubscriber)this);
        m_updates.Unsubscribe((IAfterLateUpdateSubscriber)this);
        EventManager.Global.RemoveListener<LoadingScreenHiddenEvent>(this);
        RunStep("Failed to dispose system ", static system => system.Dispose());
        RunStep("Failed to clear temporal fields ", static system => SystemMetadata.Get(system.GetType()).ClearTemporalFields(system));
        if (IsCurrent)
            EngineHost.Current.Clock.TimeScale = 1f;
        Systems = [];
        BoardDependencyContainer.Dispose();
        BoardManager = null!;
        StabilityManager = null!;
        BoardViewManager = null!;
        ItemManager = null!;
        GraphicManager = null!;
        SlotRenderer = null!;
        InputManager = null!;
        if (IsCurrent)
            Current = null;
        // Whoever waits for a step goes on now and finds that the session has ended.
        FixedLoop.Dispose();
        GlobalSave.SaveToDisk();
    }

    public void OnBeforeUpdate()
    {
        if (!IsInitialized)
            return;
        float deltaTime = TimeUtility.ClampedDeltaTime;
        FixedLoop.Update((long)(deltaTime * 1000d));
        if (IsInitialized)
            EventManager.SendEvent(new BoardUpdateEvent(deltaTime));
    }

    public void OnAfterLateUpdate()
    {
        if (IsInitialized)
            EventManager.SendEvent(new BoardLateUpdateEvent((float)(TimeUtility.GlobalTimeScale * EngineHost.Current.Clock.DeltaTime)));
    }

    public void OnEventReceived(ref LoadingScreenHiddenEvent evt)
    {
        EngineLog.Info("Loading screen hidden, activating systems");
        EventManager.Global.RemoveListener<LoadingScreenHiddenEvent>(this);
        ActivateSystems();
    }

    public void OnEventReceived(ref LevelSuccessEvent evt) => IsActive = false;

    public void OnEventReceived(ref LevelFailEvent evt) => IsActive = false;

    public void OnEventReceived(ref LevelFail_AddMovesEvent evt) => IsActive = true;

    private static void SendFixedUpdate(FixedLoop loop, ref ContextParams cp, int step, long now, ref long repeat)
    {
        ((GameSession)cp.Context1!).EventManager.SendEvent(new BoardFixedUpdateEvent(loop.TimeStep));
        repeat = FixedLoop.RepeatNextUpdate;
    }

    private void ResolveSharedSystems()
    {
        IDependencyContainer board = BoardDependencyContainer;
        BoardManager = board.Resolve<BoardManager>();
        StabilityManager = board.Resolve<BoardStabilityManager>();
        ItemManager = board.Resolve<ItemManager>();
        WinConditionManager = board.Resolve<WinConditionManager>();
        MoveCounter = board.Resolve<MoveCounter>();
        CompletionManager = board.Resolve<LevelCompletionManager>();
        LinkDamageManager = board.Resolve<LinkDamageManager>();
        GraphicManager = board.Resolve<GraphicManager>();
        GravityManager = board.Resolve<GravityManager>();
        SlotRenderer = board.Resolve<SlotRenderer>();
        InputManager = board.Resolve<InputManager>();
        Random = board.Resolve<DeterministicRandom>();
        BoardEventManager = board.Resolve<BoardEventManager>();
        BoardViewManager = SceneDependencyContainer.Resolve<BoardViewManager>();
        CameraManager = board.Resolve<BoardCameraManager>();
        TimeManager = board.Resolve<TimeManager>();
        AudioManager = board.Resolve<AudioManager>();
        AnalyticsObserver = board.Resolve<AnalyticsObserver>();
        DynamicDifficultyManager = board.Resolve<DynamicDifficultyManager>();
        TutorialManager = board.Resolve<TutorialManager>();
    }

    private void Begin()
    {
        m_updates.Subscribe((IBeforeUpdateSubscriber)this);
        m_updates.Subscribe((IAfterLateUpdateSubscriber)this);
        EventManager.AddListener<LevelSuccessEvent>(this);
        EventManager.AddListener<LevelFailEvent>(this);
        EventManager.AddListener<LevelFail_AddMovesEvent>(this);
        IsInitialized = true;
        EventManager.Global.SendEvent(new SessionInitializedEvent(this));
        GlobalSave.SaveToDisk();
    }

    /// <summary>Calls all systems, whichever of them fail, but none once the session has ended.</summary>
    private void RunStep(string failure, Action<GameSystem> step, string failureEnd = "")
    {
        foreach (GameSystem system in Systems)
        {
            if (!IsCurrent)
                return;
            try
            {
                step(system);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(new InvalidOperationException(failure + system.GetType().Name + failureEnd, exception), system);
            }
        }
    }
}
