/*
 * Keeps count of the moves in a session and passes each change on to the view and to listeners.
 * ResolveDependencies takes the count from the level; after that BeforeItemInteractedEvent leads
 * to UseMove for each move that costs one. Writing MovesLeft updates the display and sends an
 * event, but it is UseMove that warns at 5 moves and tells the CompletionManager at 0.
 */
using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Counts the moves.</summary>
public sealed class MoveCounter :
    GameSystem<MoveCounter>,
    IEventHandler<BeforeItemInteractedEvent>,
    IEventHandler<LevelFail_AddMovesEvent>,
    IEventHandler<WinConditionsSatisfiedEvent>,
    IEventHandler<TriggerLevelCompletedPopUpEvent>
{
    private const int LastMoves = 5;

    /// <summary>Every so many moves one is noted in the log.</summary>
    private const int MovesPerLogEntry = 10;

    /// <summary>
    /// Both views are there from ResolveDependencies until DisposeInternal.
    /// </summary>
    private MoveCounterView m_view = null!;
    private LastMovesView m_lastMovesView = null!;

    /// <summary>Setting it shows it but doesn't end the level.</summary>
    public int MovesLeft
    {
        get;
        set
        {
            // Stored first, so that listeners who read MovesLeft during the event find the new
            // value.
            field = value;
            m_view.SetMoves(value);
            Session.EventManager.SendEvent(new MovesLeftChangedEvent(value));
        }
    }

    public int MovesUsed { get; private set; }

    /// <summary>Where the number of moves stands on the screen.</summary>
    public Vector3 ViewPosition => m_view.ViewPosition;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        // Has to come before MovesLeft is set, as the setter writes to the view.
        m_view = sceneContainer.Resolve<MoveCounterView>();
        m_lastMovesView = sceneContainer.Resolve<LastMovesView>();
        MovesUsed = 0;
        MovesLeft = session.Level.Moves;
        m_view.PrepareForSession(session);
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        // A level that starts without moves isn't counted, so it needs none of these events.
        if (MovesLeft <= 0)
            return;
        eventManager.AddListener<BeforeItemInteractedEvent>(this, Priority.Low);
        // Ahead of listeners without a raised priority, such as LevelCompletionManager, so the new
        // count stands before input opens again.
        eventManager.AddListener<LevelFail_AddMovesEvent>(this, Priority.VeryHigh);
        eventManager.AddListener<WinConditionsSatisfiedEvent>(this);
        // LevelCompletionManager sends this one through EventManager.Global, not through the
        // session's event manager.
        ListenGlobally<TriggerLevelCompletedPopUpEvent>(Priority.VeryHigh);
    }

    public override void Initialize(GameSession session)
    {
        base.Initialize(session);
        // PrepareForSession calmed the number after the setter had shown it. Showing it again lets
        // a level with 5 moves or fewer start out restless.
        m_view.SetMoves(MovesLeft);
        Config.Set("spend", 0);
    }

    /// <summary>The last move ends the level once the board has come to rest. Without moves it does nothing.</summary>
    public void UseMove()
    {
        if (MovesLeft < 1)
            return;
        MovesUsed++;
        // True for moves 1, 11, 21 and so on.
        if (MovesUsed % MovesPerLogEntry == 1)
            Log.Breadcrumb($"Moves used: {MovesUsed}");
        MovesLeft--;
        Config.Set("moves_left", MovesLeft);
        Session.EventManager.SendEvent(new MoveUsedEvent(MovesLeft));
        // Equality brings the banner up on the step from 6 to 5 and not again at 4.
        if (MovesLeft == LastMoves)
            m_lastMovesView.ShowAsync().Forget();
        if (MovesLeft >= 1)
            return;
        Log.Message("No moves left");
        // Blocks input at once, while the outcome waits for the board to rest, since the last move
        // may still meet the goals.
        Session.CompletionManager.SetMovesAvailable(false);
    }

    public void OnEventReceived(ref BeforeItemInteractedEvent evt)
    {
        if (!evt.IsInternal && evt.UseMove)
            UseMove();
    }

    public void OnEventReceived(ref LevelFail_AddMovesEvent evt)
    {
        MovesLeft = evt.AddedMoves;
        Config.Set("spend", 1);
    }

    /// <summary>No move is the last one any more.</summary>
    public void OnEventReceived(ref WinConditionsSatisfiedEvent evt) => m_lastMovesView.LeaveAsync().Forget();

    public void OnEventReceived(ref TriggerLevelCompletedPopUpEvent evt) => m_view.StopAnimation();

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_view = null!;
        // Hide also outdates a ShowAsync that is still waiting, so it doesn't go on after the
        // session. The reference can be dropped only after that.
        m_lastMovesView.Hide();
        m_lastMovesView = null!;
    }
}
