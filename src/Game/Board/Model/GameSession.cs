using Tallbrook.Analytics;
using Tallbrook.Board.Flow;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.Specials;
using Tallbrook.Board.View;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <summary>One play of one level. A field is set once the systems have been bound; most are gone when the session ends.</summary>
public sealed class GameSession(SessionConfigAsset configAsset, GameModeAsset asset)
{
    /// <summary>The newest session, from its construction until it ends.</summary>
    public static GameSession? Current { get; private set; }

    public SessionConfigAsset Config { get; } = configAsset;

    public GameModeAsset GameMode { get; } = asset;

    public LevelV2 Level { get; internal set; } = null!;

    public GameSessionTriggerType StartTrigger { get; internal set; }

    /// <summary>Drawn anew for each session.</summary>
    public int Id { get; }

    /// <summary>True from the end of <see cref="Initialize"/> until the session ends.</summary>
    public bool IsInitialized { get; private set; }

    /// <summary>Whether the level is still being played.</summary>
    public bool IsActive { get; private set; }

    /// <summary>Whatever waits asks this before it goes on: the systems may serve another session by then.</summary>
    public bool IsCurrent => Current == this;

    public IReadOnlyList<GameSystem> Systems { get; } = [];

    public ItemDatabase ItemDatabase { get; } = null!;

    /// <summary>Lives as long as the session.</summary>
    public IDependencyContainer BoardDependencyContainer { get; } = null!;

    /// <summary>Holds the objects of the board's scene and outlives the session.</summary>
    public IDependencyContainer SceneDependencyContainer => BoardScene.Container;

    /// <summary>Steps of 20 ms in which everything happens that changes the board.</summary>
    public FixedLoop FixedLoop { get; } = null!;

    /// <summary>The board's bus.</summary>
    public EventManager EventManager => BoardEventManager.EventManager;

    public TweenManager TweenManager { get; } = null!;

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
    public void Initialize() => throw new NotImplementedException();

    /// <summary>The bound T, or the first system that is one. Null if there is none, which is logged.</summary>
    public T? GetSystem<T>()
        where T : class => throw new NotImplementedException();

    public void NotifyQuit() => throw new NotImplementedException();

    public void NotifyAppQuit() => throw new NotImplementedException();

    public void Dispose(bool isQuitting) => throw new NotImplementedException();
}
