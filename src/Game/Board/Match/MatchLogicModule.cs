/*
 * Prepares what swapping, matching, cascades and the bonus phase share, and ties it to the
 * session. ResolveDependencies initializes the shapes, fetches services from the board container
 * and sets up the state that depends on the slot count. SubscribeToEvents registers the module for
 * the events it handles, and DisposeInternal empties the working state so that a check still
 * running finds nothing more to do.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Simulation;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Match;

/// <summary>Swaps items, carries matches out and finds those that come about by themselves.</summary>
public sealed partial class MatchLogicModule :
    GameSystemModule<MatchManager>,
    IEventHandler<BoardUpdateEvent>,
    IEventHandler<BoardVersionChangedEvent>,
    IEventHandler<ItemFallStartEvent>,
    IEventHandler<ItemFallEndEvent>,
    IEventHandler<PowerUpBoardActionStartedEvent>,
    IEventHandler<PowerUpBoardActionFinishedEvent>,
    IEventHandler<LevelSuccessWithMovesLeftEvent>,
    IEventHandler<LevelEndRewardsTriggered>,
    IEventHandler<LevelSuccessPopupShown>,
    IEventHandler<BoardStabilizedEvent>
{
    /// <summary>On cells and items while their match is carried out.</summary>
    public const BoardFlags MatchFlags =
        BoardFlags.DisableLink | BoardFlags.DisableDefaultAction | BoardFlags.DisableSlotFall | BoardFlags.DisableReceiveBombDamage;

    /// <summary>
    /// Derived from m_fundamentalShapes in ResolveDependencies and empty until then.
    /// MatchStuckGuard takes the minimum cell count over it, which throws on an empty list, so
    /// designers have to set at least one shape.
    /// </summary>
    private readonly List<MatchShape> m_runtimeFundamentalShapes = [];

    /// <summary>
    /// Its Shapes go to the solver for each swap, which expects the most wanted first.
    /// </summary>
    [Designer]
    private MatchShapeDatabase m_shapeDb = new();

    /// <summary>The smallest matches.</summary>
    [Designer]
    private List<MatchShape> m_fundamentalShapes = [];

    /// <summary>
    /// Null until ResolveDependencies has run, despite the type.
    /// </summary>
    private BombDamageDealer m_bombDamageDealer = null!;
    private ParticleSystemManager m_particleSystemManager = null!;

    public MatchShapeDatabase ShapeDb => m_shapeDb;

    /// <summary>The smallest matches in all directions: a board that holds one has a match ready.</summary>
    public IReadOnlyList<MatchShape> FundamentalShapes => m_runtimeFundamentalShapes;

    public override void ResolveDependencies(
        GameSession session, MatchManager system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, system, boardContainer, sceneContainer);
        m_shapeDb.Initialize(session);
        MatchShapeUtility.FillOrientations(m_fundamentalShapes, m_runtimeFundamentalShapes);
        m_bombDamageDealer = boardContainer.Resolve<BombDamageDealer>();
        m_particleSystemManager = boardContainer.Resolve<ParticleSystemManager>();
        // Comes after the base call, as it needs the slot count of the system being attached.
        PrepareCascades(system.SlotCount);
        PrepareBonusPhase();
    }

    public override void SubscribeToEvents(GameSession session, MatchManager system, EventManager eventManager)
    {
        base.SubscribeToEvents(session, system, eventManager);
        // Each IEventHandler interface of the class has its own line here, so a new handler needs
        // both. Only the board update asks for high priority.
        eventManager.AddListener<BoardUpdateEvent>(this, Priority.High);
        eventManager.AddListener<BoardVersionChangedEvent>(this);
        eventManager.AddListener<ItemFallStartEvent>(this);
        eventManager.AddListener<ItemFallEndEvent>(this);
        eventManager.AddListener<PowerUpBoardActionStartedEvent>(this);
        eventManager.AddListener<PowerUpBoardActionFinishedEvent>(this);
        eventManager.AddListener<LevelSuccessWithMovesLeftEvent>(this);
        eventManager.AddListener<LevelEndRewardsTriggered>(this);
        eventManager.AddListener<LevelSuccessPopupShown>(this);
        eventManager.AddListener<BoardStabilizedEvent>(this);
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        // A match can end the session while cells are being checked.
        m_isPending = [];
        // Emptied rather than set to null: a loop that reads the length afresh simply ends,
        // whereas a slot index kept from before is out of range.
        m_knownCellVersions = [];
        m_itemsToSelfDestroy.Clear();
    }
}
