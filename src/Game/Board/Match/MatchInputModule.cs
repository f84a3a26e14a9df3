using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Match;

/// <summary>Makes a swap of a press and a drag.</summary>
public sealed class MatchInputModule :
    GameSystemModule<MatchManager>,
    IEventHandler<SlotPointerDownEvent>,
    IEventHandler<SlotPointerUpEvent>,
    IEventHandler<BoardUpdateEvent>
{
    /// <summary>In cells, along one axis. Without a distance every press would be a swipe.</summary>
    [Designer(Min = 0.01)]
    private float m_swipeThreshold = 0.1f;

    /// <summary>How often each slot has been disabled.</summary>
    private int[] m_disableCounts = [];
    private bool m_isPressed;
    private int m_pressedCell;

    /// <summary>On the screen: the camera may shake meanwhile. Null between presses.</summary>
    private Vector2? m_pressPixel;

    private static Vector2 PointerPixel => EngineHost.Current.Input.PointerPosition;

    public override void ResolveDependencies(
        GameSession session, MatchManager system, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, system, boardContainer, sceneContainer);
        m_disableCounts = new int[system.SlotCount];
        (m_isPressed, m_pressPixel) = (false, null);
    }

    public override void SubscribeToEvents(GameSession session, MatchManager system, EventManager eventManager)
    {
        base.SubscribeToEvents(session, system, eventManager);
        eventManager.AddListener<SlotPointerDownEvent>(this);
        eventManager.AddListener<SlotPointerUpEvent>(this);
        // Matches that are ready start before the player's next swap.
        eventManager.AddListener<BoardUpdateEvent>(this, Priority.Low);
    }

    /// <summary>The slot can't be swiped until it has been enabled as often. Slots beside the board are ignored.</summary>
    public void DisableSlotInput(int slot)
    {
        if (!IsOutOfRange(slot))
            m_disableCounts[slot]++;
    }

    /// <returns>Whether the slot is free again.</returns>
    public bool EnableSlotInput(int slot)
    {
        if (IsOutOfRange(slot))
            return false;
        ref int count = ref m_disableCounts[slot];
        count = Math.Max(count - 1, 0);
        return count == 0;
    }

    public bool IsSlotInputEnabled(int slot) => !IsOutOfRange(slot) && m_disableCounts[slot] == 0;

    public bool IsOutOfRange(int slot) => (uint)slot >= (uint)m_disableCounts.Length;

    public bool IsOutOfBoard(Vector2Int coord) => !System.ToIndex(coord, out _);

    /// <summary>Whether the cell holds something that the player may swipe now.</summary>
    public bool ValidItemExists(int cell)
    {
        BoardManager board = Session.BoardManager;
        return IsSlotInputEnabled(cell) && board.GetSlotEnabled(cell) && board.TryGetItem(cell, Layer.Default, out _)
            && !board.AnyFlags(cell, BoardFlags.DisableMove | BoardFlags.DisableLink);
    }

    /// <summary>Tells the board how a swap has gone, unless none was tried. It spends no move.</summary>
    public void NotifySwapSuccess(SwapResult result, int srcCell, int dstCell)
    {
        if (result == SwapResult.Success)
            Session.EventManager.SendEvent(new MatchSwapSuccessEvent(srcCell, dstCell));
        else if (result is SwapResult.Fail or SwapResult.Blocked)
            Session.EventManager.SendEvent(new MatchSwapFailEvent(result));
    }

    /// <summary>Forgets a press that has not become a swipe.</summary>
    public void ClearInput() => m_isPressed = false;

    public void OnEventReceived(ref SlotPointerDownEvent evt)
    {
        m_pressedCell = evt.Slot;
        m_pressPixel = PointerPixel;
        m_isPressed = ValidItemExists(m_pressedCell);
    }

    public void OnEventReceived(ref SlotPointerUpEvent evt)
    {
        // Whoever swipes a piece that still falls gets no swap, but didn't mean a tap either.
        if (FindSwipe() is not null)
            Session.BoardViewManager.ForgetClick();
        (m_isPressed, m_pressPixel) = (false, null);
    }

    public void OnEventReceived(ref BoardUpdateEvent evt)
    {
        if (!m_isPressed)
            return;
        if (ValidItemExists(m_pressedCell))
            CheckSwipe();
        else
            m_isPressed = false;
    }

    protected override void DisposeInternal()
    {
        base.DisposeInternal();
        m_disableCounts = [];
    }

    private void CheckSwipe()
    {
        if (FindSwipe() is not { } way)
            return;
        m_isPressed = false;
        Session.BoardViewManager.ForgetClick();
        Vector2Int target = System.ToCoord(m_pressedCell);
        if (MathF.Abs(way.X) > MathF.Abs(way.Y))
            target.X += MathF.Sign(way.X);
        else
            target.Y += MathF.Sign(way.Y);
        if (IsOutOfBoard(target) || IsSlotInputEnabled(target.X + (target.Y * System.Width)))
            Swap(target);
    }

    /// <returns>The way of the press, if it is long enough.</returns>
    private Vector3? FindSwipe()
    {
        if (m_pressPixel is not { } start)
            return null;
        BoardViewManager view = Session.BoardViewManager;
        Vector3 way = view.ScreenToWorld(PointerPixel) - view.ScreenToWorld(start);
        return MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y)) < m_swipeThreshold ? null : way;
    }

    private void Swap(Vector2Int target)
    {
        GameSession session = Session;
        SwapResult result = System.Logic.TryExecuteSwap(m_pressedCell, target.X, target.Y);
        NotifySwapSuccess(result, m_pressedCell, target.X + (target.Y * System.Width));
        if (result == SwapResult.Success && session.IsCurrent)
            session.MoveCounter.UseMove();
    }
}
