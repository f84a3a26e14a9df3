using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Simulation;

/// <summary>
/// Lets items fall. In the board an item stands in the next cell as soon as it sets out for it; its graphic follows.
/// </summary>
public sealed partial class GravityManager :
    GameSystem<GravityManager>,
    IEventHandler<BoardUpdateEvent>,
    IEventHandler<ItemCreatedEvent>,
    IEventHandler<ItemDestroyedSilentEvent>
{
    private const int InitialCapacity = 128;

    /// <summary>Lets all items advance from the bottom up, so that each finds those below it where they will be seen.</summary>
    private readonly List<(int Slot, Item Item)> m_order = new(InitialCapacity);

    private BoardManager m_boardManager = null!;
    private GraphicManager m_graphicManager = null!;
    private SpawnManager m_spawnManager = null!;
    private int m_knownBoardVersion;
    private int m_enabledCounter;

    /// <summary>Whether any item falls or bounces.</summary>
    public bool IsGravityActive => m_fallStates.Count > 0 || m_bounceStates.Count > 0;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_boardManager = boardContainer.Resolve<BoardManager>();
        m_graphicManager = boardContainer.Resolve<GraphicManager>();
        m_spawnManager = boardContainer.Resolve<SpawnManager>();
        m_knownBoardVersion = -1;
        m_enabledCounter = 1;
        PrepareFalls();
        PrepareBounces();
        PrepareBlur(sceneContainer);
    }

    public override void Initialize(GameSession session)
    {
        base.Initialize(session);
        PreparePipes();
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<ItemCreatedEvent>(this);
        eventManager.AddListener<ItemDestroyedSilentEvent>(this);
        eventManager.AddListener<BoardUpdateEvent>(this);
    }

    /// <summary>Gravity rests until it has been enabled as often as disabled.</summary>
    public void SetEnabled(bool enabled) => m_enabledCounter += enabled ? 1 : -1;

    /// <summary>Looks for falls again in the next frame, also if nothing has changed.</summary>
    public void TriggerScan() => m_boardManager.IncrementVersion();

    /// <summary>The step of one frame.</summary>
    [PublicAPI]
    public void OnUpdate() => Step(TimeUtility.ClampedDeltaTime);

    /// <summary>Advances what is on its way, also while gravity rests. No fall begins.</summary>
    public void OnUpdate(float dt)
    {
        UpdateFalls(dt);
        UpdateBounces(dt);
    }

    /// <summary>Ends the item's fall or bounce where it is.</summary>
    public void ForgetItem(Item item)
    {
        if (m_fallStates.Remove(item, out FallState fall))
            OpenSource(fall);
        if (m_bounceStates.Remove(item, out BounceState bounce))
            ReleaseLandingCell(ref bounce);
    }

    public void OnEventReceived(ref BoardUpdateEvent evt) => Step(evt.DeltaTime);

    public void OnEventReceived(ref ItemCreatedEvent evt) => TriggerScan();

    public void OnEventReceived(ref ItemDestroyedSilentEvent evt)
    {
        ForgetItem(evt.Item);
        TriggerScan();
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_fallStates.Clear();
        m_bounceStates.Clear();
        m_startedFalls.Clear();
        m_order.Clear();
        m_pipePreventedChains.Clear();
    }

    private void Step(float dt)
    {
        if (m_enabledCounter < 1)
            return;

        if (m_knownBoardVersion != m_boardManager.BoardVersion)
        {
            m_knownBoardVersion = m_boardManager.BoardVersion;
            ScanNewItems();
        }

        OnUpdate(dt);
    }
}
