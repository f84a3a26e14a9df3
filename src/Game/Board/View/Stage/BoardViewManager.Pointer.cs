using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Board.View;

/// <content>From the pointer's ways to gestures: a press becomes a click, a drag or nothing.</content>
public sealed partial class BoardViewManager
{
    private const double LongestClickSeconds = 0.5;

    /// <summary>What the pointer did in the last frames, in slots and seconds.</summary>
    private readonly Queue<(Vector2 Way, float Seconds)> m_pointerSteps = new();

    private Vector3 m_pointer;
    private Vector3 m_lastPointer;
    private int? m_hoverSlot;
    private int? m_pressedSlot;
    private int? m_draggedSlot;
    private Vector3 m_pressPosition;
    private double m_pressTime;
    private bool m_hasLeftPressedSlot;

    /// <summary>Where the last click was, the gift that lay there, if any, and who took it.</summary>
    private (int Slot, Item? Gift, IProcessedSlotInputReceiver? Receiver) m_lastClick;
    private double m_lastClickTime = double.NegativeInfinity;

    /// <summary>How far the pointer goes in slots before a press is a drag.</summary>
    public float DragThreshold { get; set; } = 0.125f;

    /// <summary>The frames over which the speed of the pointer is taken.</summary>
    public int PointerStepCount { get; set; } = 10;

    /// <summary>How far beside the board a drag still finds a slot, in slots for each slot a second of the pointer's speed.</summary>
    public float RangePerSpeed { get; set; } = 0.1f;

    /// <summary>Presses go through what lies below this, such as the dark of a tutorial. All other UI keeps them from the board.</summary>
    public Transform? Hud { get; set; }

    private static InputState Input => EngineHost.Current.Input;

    /// <summary>Forgets every press and drag.</summary>
    public void ResetState()
    {
        m_hoverSlot = m_pressedSlot = m_draggedSlot = null;
        m_pressTime = 0;
        m_hasLeftPressedSlot = false;
    }

    /// <summary>To be called when the press has become a swipe: its end is no click then, even if it comes in the same frame.</summary>
    public void ForgetClick() => m_hasLeftPressedSlot = true;

    [PublicAPI]
    public void OnRightClick(int slot)
    {
        m_pressedSlot = null;
        InputReceiver?.OnRightClick(slot);
    }

    /// <summary>Over the last frames, in slots a second.</summary>
    public Vector2 GetAverageMouseVelocity()
    {
        Vector2 way = Vector2.Zero;
        float seconds = 0f;
        foreach ((Vector2 stepWay, float stepSeconds) in m_pointerSteps)
        {
            way += stepWay;
            seconds += stepSeconds;
        }

        return seconds > 0f ? way / seconds : Vector2.Zero;
    }

    /// <summary>The slots that a drag may have meant, the nearest first; the faster it was, the farther they may lie.</summary>
    /// <param name="position">Where it ended, in the board's coordinates.</param>
    public int[] GetAimAssistSlotsWithScreenPosition(Vector3 position, Vector2 velocity)
    {
        if (GameSession.Current is not { } session)
            return [];

        // The range is measured to the cell's edge.
        float reach = 0.5f + Math.Clamp(
            RangePerSpeed * velocity.Length(), session.InputManager.MinAimAssistRange, session.InputManager.MaxAimAssistRange);
        return
        [
            .. from slot in Enumerable.Range(0, Width * Height)
               let way = Vector2.Abs((GetSlotBoardPosition(slot) - position).AsVector2())
               where Math.Max(way.X, way.Y) <= reach && session.BoardManager.GetSlotEnabled(slot)
               orderby way.LengthSquared()
               select slot,
        ];
    }

    private void FollowPointer()
    {
        InputState input = Input;
        if (input.PointerWentDown)
            m_pointerSteps.Clear();
        if (input.PointerIsDown)
            m_pointer = ScreenToBoard(input.PointerPosition);
        if (input.PointerWentDown)
            m_lastPointer = m_pointer;
        RecordStep();

        if (!input.PointerIsDown && !input.PointerWentUp)
        {
            if (m_draggedSlot is { } lost)
                EngineLog.Info($" Drag slot {lost} but mouse button not pressed");
            LosePress();
            return;
        }

        CheckHover();
        CheckClickAndDrag(input);
    }

    private void RecordStep()
    {
        if (m_pointerSteps.Count >= PointerStepCount)
            m_pointerSteps.Dequeue();
        Vector3 way = m_pointer - m_lastPointer;
        m_pointerSteps.Enqueue((new Vector2(way.X, way.Y), EngineHost.Current.Clock.DeltaTime));
        m_lastPointer = m_pointer;
    }

    private void CheckHover()
    {
        int? slot = GetSlotWithPosition(m_pointer, out int found) ? found : null;
        if (m_pressedSlot is { } pressed && slot != pressed)
            m_hasLeftPressedSlot = true;
        if (slot == m_hoverSlot || InputReceiver is not { } receiver)
            return;
        if (m_hoverSlot is { } old)
        {
            m_hoverSlot = null;
            receiver.OnEndHover(old);
        }

        m_hoverSlot = slot;
        if (slot is { } entered)
            receiver.OnBeginHover(entered);
    }

    private void CheckClickAndDrag(InputState input)
    {
        if (m_draggedSlot is { } dragged)
        {
            if (!input.PointerWentUp)
                return;
            EndDrag(dragged, m_hoverSlot ?? FindSlotNearPointer());
            InputReceiver?.OnPointerUp();
        }
        else if (m_pressedSlot is { } pressed)
        {
            if (input.PointerWentUp)
                EndPress(pressed);
            else if (IsDragTo(m_pointer))
                BeginDrag(pressed);
        }
        else if (input.PointerWentDown && m_hoverSlot is { } slot && !IsCovered(input.PointerPosition))
        {
            BeginPress(slot);
        }
    }

    /// <summary>Whether something else takes a press there.</summary>
    internal bool IsCovered(Vector2 pixel)
    {
        UiGraphic? graphic = EngineHost.Current.Ui.Find(pixel);
        Transform? node = graphic?.Transform;
        while (node is not null && node != Hud)
            node = node.Parent;
        return graphic is not null && node is null;
    }

    private void BeginPress(int slot)
    {
        m_hasLeftPressedSlot = false;
        m_pressTime = EngineHost.Current.Clock.RealTimeSinceStart;
        m_pressPosition = m_pointer;
        m_pressedSlot = slot;
        InputReceiver?.OnPointerDown(slot);
    }

    private void EndPress(int slot)
    {
        // This may change the receiver, who then knows nothing of the press.
        InputReceiver?.OnPointerUp();
        // A flick may go all its way in the frame in which it ends.
        bool isClick = m_pressedSlot == slot && m_hoverSlot == slot && !m_hasLeftPressedSlot && !IsDragTo(ScreenToBoard(Input.PointerPosition))
            && EngineHost.Current.Clock.RealTimeSinceStart - m_pressTime < LongestClickSeconds;
        m_pressedSlot = null;
        if (isClick)
            Click(slot);
    }

    private bool IsDragTo(Vector3 position) => Vector3.DistanceSquared(position, m_pressPosition) > DragThreshold * DragThreshold;

    /// <summary>
    /// The second click of a double click isn't meant for what the first has unpacked, nor for the board when a tool took the first.
    /// </summary>
    private void Click(int slot)
    {
        DebugInputReceiver?.OnClick(slot);
        bool isSecond = slot == m_lastClick.Slot && m_pressTime - m_lastClickTime < UiSystem.DoubleClickSeconds;
        if (isSecond && (m_lastClick.Receiver != InputReceiver || m_lastClick.Gift is { IsValid: false }))
            return;
        Item item = default;
        GameSession.Current?.BoardManager.TryGetItem(slot, Layer.Default, out item);
        bool isGift = item.IsValid && item.Flags.ContainsAny(BoardFlags.SpecialItem);
        m_lastClick = (slot, isGift ? item : null, InputReceiver);
        m_lastClickTime = EngineHost.Current.Clock.RealTimeSinceStart;
        InputReceiver?.OnClick(slot);
    }

    private void BeginDrag(int slot)
    {
        m_pressedSlot = null;
        m_draggedSlot = slot;
        InputReceiver?.OnBeginDrag(slot);
    }

    private void EndDrag(int source, int? target)
    {
        m_draggedSlot = null;
        InputReceiver?.OnEndDrag(source, target);
    }

    /// <summary>Ends a press or a drag whose release nobody sees.</summary>
    private void LosePress()
    {
        if ((m_pressedSlot ?? m_draggedSlot) is null)
            return;
        m_pressedSlot = null;
        if (m_draggedSlot is { } dragged)
            EndDrag(dragged, dragged);
        InputReceiver?.OnPointerUp();
    }

    private int? FindSlotNearPointer() =>
        GetAimAssistSlotsWithScreenPosition(m_pointer, GetAverageMouseVelocity()) is [int nearest, ..] ? nearest : null;
}
