/*
 * Keeps two growing texts, the board states and the moves, each entry closed by StateSeparator.
 * RecordState writes a pending state that the next recording overwrites; a successful swap or an
 * item interaction calls RecordMove, which adds the move and, through Advance, makes the pending
 * state permanent. SendJourney wraps the system in a BoardJourneyAnalyticsEvent, whose writing
 * calls back into WriteTo, where the texts are split again into numbered B and M members.
 * ResolveDependencies must run first, as it clears what an earlier session left and writes the
 * shape.
 */
using System.Text;
using JetBrains.Annotations;
using Tallbrook.Analytics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Analytics;

/// <summary>Records the board before each move and the move itself, and reports them when the level is won, lost or left.</summary>
public sealed class BoardEncoderSystem :
    GameSystem<BoardEncoderSystem>,
    IEventHandler<InitializeBoardPlayableEvent>,
    IEventHandler<CascadeStableEvent>,
    IEventHandler<PowerUpClickedEvent>,
    IEventHandler<PowerUpUsedEvent>,
    IEventHandler<BeforeCheckMatchSwapEvent>,
    IEventHandler<MatchSwapSuccessEvent>,
    IEventHandler<InteractSlotCommand>,
    IEventHandler<ItemInteractedEvent>,
    IEventHandler<LevelSuccessEvent>,
    IEventHandler<LevelFailEvent>,
    IEventHandler<LevelFail_AddMovesEvent>,
    IEventHandler<TriggerLevelCompletedPopUpEvent>
{
    public const string StateSeparator = "_%_%_";
    public const char CoordXYSeparator = '-';
    public const char CoordSeparator = ';';

    /// <summary>
    /// Once this many states are kept, RecordMove adds no more moves, which bounds the size of the
    /// record.
    /// </summary>
    internal const int MostMoves = 75;

    private readonly BoardEncoder m_encoder = new();
    private readonly StringBuilder m_powerUpBuilder = new(10);
    private readonly StringBuilder m_shapeBuilder = new(480);

    /// <summary>The states before the moves, and behind them at most one that the next recording replaces.</summary>
    private readonly StringBuilder m_stateBuilder = new(19200);
    private readonly StringBuilder m_moveBuilder = new(2400);
    /// <summary>
    /// Where the pending state begins in m_stateBuilder. Text before it is permanent; if it equals
    /// the builder's length, no state is pending.
    /// </summary>
    private int m_currentStateStart;
    /// <summary>
    /// Counts the permanent states, including the closing one that each report adds.
    /// </summary>
    private int m_stateCount;
    private bool m_isSuccess;

    /// <summary>How often moves were bought.</summary>
    public int AddMovesCount { get; private set; }

    /// <summary>As it was when the level began.</summary>
    public int CurrentLevel { get; private set; }

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        m_powerUpBuilder.Clear();
        m_stateBuilder.Clear();
        m_moveBuilder.Clear();
        m_encoder.WriteShape(session, m_shapeBuilder.Clear());
        m_currentStateStart = 0;
        m_stateCount = 0;
        AddMovesCount = 0;
        m_isSuccess = false;
        CurrentLevel = UserInventory.Default.CurrentLevelValue;
    }

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardPlayableEvent>(this, Priority.Last);
        eventManager.AddListener<CascadeStableEvent>(this, Priority.Critical);
        eventManager.AddListener<PowerUpClickedEvent>(this, Priority.Critical);
        eventManager.AddListener<PowerUpUsedEvent>(this, Priority.Critical);
        eventManager.AddListener<BeforeCheckMatchSwapEvent>(this, Priority.Critical);
        eventManager.AddListener<MatchSwapSuccessEvent>(this, Priority.Critical);
        eventManager.AddListener<InteractSlotCommand>(this, Priority.Critical);
        eventManager.AddListener<ItemInteractedEvent>(this, Priority.Critical);
        eventManager.AddListener<LevelSuccessEvent>(this, Priority.High);
        eventManager.AddListener<LevelFailEvent>(this, Priority.High);
        eventManager.AddListener<LevelFail_AddMovesEvent>(this, Priority.High);
        ListenGlobally<TriggerLevelCompletedPopUpEvent>(Priority.High);
    }

    /// <summary>
    /// Sends the result of the last report, or a failure if there was none, because m_isSuccess
    /// starts as false.
    /// </summary>
    public override void OnSessionQuit() => SendJourney(m_isSuccess);

    /// <summary>Sends the journey as far as it has come.</summary>
    [PublicAPI]
    public void Test() => SendJourney(m_isSuccess);

    /// <summary>Writes the journey's members into the record that is being written, and ends it with the board as it is now.</summary>
    public void WriteTo(JsonWriter writer)
    {
        // Power-ups used since the last move have no move to lead, so they become an entry of
        // their own, such as "P1;".
        if (m_powerUpBuilder.Length > 0)
            m_moveBuilder.Append(m_powerUpBuilder).Append(CoordSeparator).Append(StateSeparator);
        m_powerUpBuilder.Clear();
        writer.WriteKeyValue("success", m_isSuccess ? 1 : 0);
        writer.WriteKeyValue("width", Width);
        writer.WriteKeyValue("height", Height);
        AppendMember("shape", m_shapeBuilder.ToString());

        // Taken before Advance raises the count, so that the closing board is not treated as a
        // state that has a move.
        int pairCount = Math.Min(m_stateCount, MostMoves);
        // Replaces any pending state with the present board, which Advance then makes permanent.
        // Writing a record therefore changes the system, and play that goes on afterwards starts
        // from a new pending state.
        RecordState();
        Advance();
        // Each entry ends with the separator, so the split leaves an empty string at the end.
        // After two moves in a first report the states are two boards, the closing board and that
        // empty string, giving B1, M1, B2, M2 and B3.
        string[] states = m_stateBuilder.ToString().Split(StateSeparator);
        string[] moves = m_moveBuilder.ToString().Split(StateSeparator);
        for (int i = 0; i < pairCount; i++)
        {
            AppendMember($"B{i + 1}", states[i]);
            // An earlier report has left a state without a move.
            if (i < moves.Length)
                AppendMember($"M{i + 1}", moves[i]);
        }

        if (states[pairCount].Length > 0)
            AppendMember($"B{pairCount + 1}", states[pairCount]);
    }

    public void OnEventReceived(ref InitializeBoardPlayableEvent evt) => RecordState();

    /// <summary>
    /// Not awaited: the state is recorded later, once gravity has come to rest.
    /// </summary>
    public void OnEventReceived(ref CascadeStableEvent evt) => RecordAtRestAsync(Session).Forget();

    public void OnEventReceived(ref PowerUpClickedEvent evt) => RecordState();

    /// <summary>
    /// Only noted here and put in front of the next move. The number is raised by one, so index 0
    /// gives P1.
    /// </summary>
    public void OnEventReceived(ref PowerUpUsedEvent evt) => m_powerUpBuilder.Append('P').Append(evt.Index + 1);

    /// <summary>
    /// Recorded before the swap is checked. If it fails, no move follows and the next recording
    /// simply overwrites this state.
    /// </summary>
    public void OnEventReceived(ref BeforeCheckMatchSwapEvent evt) => RecordState();

    public void OnEventReceived(ref MatchSwapSuccessEvent evt) => RecordMove(evt.SrcCell, evt.DstCell);

    public void OnEventReceived(ref InteractSlotCommand evt) => RecordState();

    public void OnEventReceived(ref LevelSuccessEvent evt)
    {
        // Closing the game can win a level before its celebration begins.
        if (!m_isSuccess)
            SendJourney(isSuccess: true);
    }

    /// <summary>
    /// The texts are not cleared, so if play continues, a later report holds the whole journey
    /// again from the start.
    /// </summary>
    public void OnEventReceived(ref LevelFailEvent evt) => SendJourney(isSuccess: false);

    public void OnEventReceived(ref LevelFail_AddMovesEvent evt) => AddMovesCount++;

    public void OnEventReceived(ref ItemInteractedEvent evt)
    {
        // Internal interactions are not recorded as moves, and the pending state stays as it is.
        if (!evt.IsInternal)
            RecordMove(evt.Slot);
    }

    public void OnEventReceived(ref TriggerLevelCompletedPopUpEvent evt) => SendJourney(isSuccess: true);

    /// <summary>
    /// Writes straight into the record's current builder with a comma in front, so another member
    /// must already have been written, and a record must be in progress.
    /// </summary>
    private static void AppendMember(string name, string value) => AnalyticsManager.CurrentStringBuilder!.Append($", \"{name}\": \"{value}\"");

    private void SendJourney(bool isSuccess)
    {
        m_isSuccess = isSuccess;
        NorbelAnalytics.SendEvent(new BoardJourneyAnalyticsEvent(this), save: true);
    }

    private async Promise RecordAtRestAsync(GameSession session)
    {
        // A false result means the wait did not succeed, and then the board is not read.
        if (await session.WaitUntilAsync(session, static session => !session.GravityManager.IsGravityActive))
            RecordState();
    }

    private void RecordState()
    {
        // Cuts off the pending state, if there is one, so that at most one is ever kept.
        m_stateBuilder.Length = m_currentStateStart;
        try
        {
            m_encoder.WriteCurrentState(Session, m_stateBuilder);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException("BoardEncoderSystem failed to write board state", exception));
        }

        if (m_stateBuilder.Length == m_currentStateStart)
            Log.Exception(new InvalidOperationException("BoardEncoderSystem failed to write board state, length did not change"));
        // Added even after a failure, so that one recording is still one entry and the numbering
        // of later states holds.
        m_stateBuilder.Append(StateSeparator);
    }

    private void RecordMove(params ReadOnlySpan<int> slots)
    {
        if (m_stateCount >= MostMoves)
            return;
        if (m_powerUpBuilder.Length > 0)
            m_moveBuilder.Append(m_powerUpBuilder).Append(CoordSeparator);
        // Turns a slot into column and row. With a width of 9, a swap of slots 21 and 30 becomes
        // "3-2;3-3".
        for (int i = 0; i < slots.Length; i++)
            (i > 0 ? m_moveBuilder.Append(CoordSeparator) : m_moveBuilder).Append(slots[i] % Width).Append(CoordXYSeparator).Append(slots[i] / Width);
        m_moveBuilder.Append(StateSeparator);
        Advance();
    }

    private void Advance()
    {
        if (m_currentStateStart == m_stateBuilder.Length)
        {
            // A quick player has two swaps under way, and the first has taken the state.
            RecordState();
            Log.Warning("BoardEncoderSystem failed to advance state, no recorded board state found");
        }

        // Moves the start past the pending state, so the next RecordState can no longer cut it
        // off.
        m_currentStateStart = m_stateBuilder.Length;
        m_powerUpBuilder.Clear();
        m_stateCount++;
    }
}
