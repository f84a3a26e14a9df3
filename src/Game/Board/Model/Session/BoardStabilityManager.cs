using JetBrains.Annotations;
using Tallbrook.Board.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Decides when the board has come to rest. Whoever works on the board holds an instability meanwhile.</summary>
public sealed class BoardStabilityManager :
    GameSystem<BoardStabilityManager>,
    IEventHandler<BoardUpdateEvent>,
    IEventHandler<BoardVersionChangedEvent>,
    IEventHandler<ItemCreatedEvent>,
    IEventHandler<ItemDestroyedEvent>,
    IEventHandler<CascadeStableEvent>,
    IEventHandler<CascadeUnstableEvent>
{
    // The board must be quiet for so long and in so many frames in a row.
    private const long StabilizationTimeMs = 40;
    private const int StabilizationFrames = 2;

    private readonly List<Instability> m_instabilities = new(128);

    [Designer(Min = 0)]
    private int m_instabilityTimeout = 4000;

    private long m_stableMs;
    private int m_stableFrames;
    private bool m_boardIsStable;
    private bool m_trigger;

    public bool HasInstability => m_instabilities.Count > 0;

    /// <summary>Whether the last cascade has ended.</summary>
    public bool CascadeStable { get; private set; }

    /// <summary>Whether nothing at all goes on, so that the player can act.</summary>
    public bool ReadyForAction => CascadeStable && !HasInstability && !Session.GravityManager.IsGravityActive;

    /// <summary>In slow frames and pauses this time stands back, and so do those who work on the board.</summary>
    private long Now => Session.FixedLoop.CurrentTime;

    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<BoardUpdateEvent>(this, Priority.High);
        eventManager.AddListener<BoardVersionChangedEvent>(this, Priority.High);
        eventManager.AddListener<ItemCreatedEvent>(this, Priority.High);
        eventManager.AddListener<ItemDestroyedEvent>(this, Priority.High);
        eventManager.AddListener<CascadeStableEvent>(this, Priority.VeryHigh);
        eventManager.AddListener<CascadeUnstableEvent>(this, Priority.VeryHigh);
    }

    /// <summary>Keeps the board unstable until the token is disposed.</summary>
    /// <param name="removeAfterMs">Ends it by itself, in the session's time; the token then does nothing.</param>
    /// <param name="preventTimeout">Otherwise it is reported and dropped after some seconds.</param>
    public DisposableInstability AddInstability(object source, long? removeAfterMs = null, bool preventTimeout = false)
    {
        if (!IsInitialized)
            return default;
        m_instabilities.Add(new Instability(source, Now, preventTimeout));
        if (removeAfterMs is not { } delayMs)
            return new DisposableInstability(Session, source);
        Session.FixedLoop.RunDelayed(delayMs, this, source, static (manager, source) => manager.RemoveInstability(source));
        return default;
    }

    /// <summary>Ends the oldest instability of the source, if there is one.</summary>
    public void RemoveInstability(object source)
    {
        int place = FindInstability(source);
        if (place >= 0)
            m_instabilities.RemoveAt(place);
    }

    [PublicAPI]
    public bool HasInstabilitySource(object source) => FindInstability(source) >= 0;

    /// <summary>The board has changed and is looked at again before it counts as stable.</summary>
    public void TriggerInstability() => m_trigger = true;

    /// <summary>Whether the board is at rest now. A change since the last call makes it answer no once.</summary>
    public bool IsBoardStable()
    {
        bool hasChanged = m_trigger;
        m_trigger = false;
        return !hasChanged && !HasInstability && !Session.GravityManager.IsGravityActive;
    }

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        DropOverdueInstabilities();
        if (!IsBoardStable())
        {
            bool wasStable = m_boardIsStable;
            m_stableMs = 0;
            m_stableFrames = 0;
            m_boardIsStable = false;
            if (wasStable)
                Session.EventManager.SendEvent(new BoardDestabilizedEvent());
            return;
        }

        if (m_boardIsStable)
            return;
        m_stableMs += TimeUtility.SecToMs(evt.DeltaTime);
        m_stableFrames++;
        if (m_stableMs < StabilizationTimeMs || m_stableFrames < StabilizationFrames)
            return;
        m_boardIsStable = true;
        Session.EventManager.SendEvent(new BoardStabilizedEvent());
    }

    public void OnEventReceived(ref BoardVersionChangedEvent evt) => m_trigger |= m_boardIsStable;

    public void OnEventReceived(ref ItemCreatedEvent evt) => m_trigger |= !evt.IsInternal;

    public void OnEventReceived(ref ItemDestroyedEvent evt) => m_trigger |= !evt.IsInternal;

    public void OnEventReceived(ref CascadeStableEvent evt) => CascadeStable = true;

    public void OnEventReceived(ref CascadeUnstableEvent evt) => CascadeStable = false;

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_instabilities.Clear();
    }

    private int FindInstability(object source)
    {
        for (int i = 0; i < m_instabilities.Count; i++)
        {
            if (ReferenceEquals(m_instabilities[i].Source, source))
                return i;
        }

        return -1;
    }

    private void DropOverdueInstabilities()
    {
        long oldest = Now - m_instabilityTimeout;
        for (int i = m_instabilities.Count - 1; i >= 0; i--)
        {
            Instability instability = m_instabilities[i];
            if (instability.PreventTimeout || instability.AddedAtMs >= oldest)
                continue;
            EngineLog.Exception(new TimeoutException($"Instability {instability.Source} timed out"), this);
            m_instabilities.RemoveAt(i);
        }
    }

    private readonly record struct Instability(object Source, long AddedAtMs, bool PreventTimeout);
}
