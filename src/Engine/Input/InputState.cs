using System.Numerics;

namespace Tallbrook.Engine.Input;

/// <summary>
/// The input as one frame sees it. What is reported between two frames is queued and becomes the state of the next
/// one; mouse, pen and first finger are all the one pointer.
/// </summary>
public sealed class InputState
{
    private readonly Queue<InputEvent> m_events = new();
    private readonly List<TypedInput> m_typed = [];
    private readonly HashSet<Key> m_heldKeys = [];
    private readonly HashSet<Key> m_pressedKeys = [];
    private bool m_wasPointerLost;

    /// <summary>
    /// In pixels of the view, y upward. It may lie outside the view, and keeps its last value when a finger is lifted.
    /// </summary>
    public Vector2 PointerPosition { get; private set; }

    /// <summary>The pointer was pressed in this frame, at <see cref="PointerPosition"/>.</summary>
    public bool PointerWentDown { get; private set; }

    /// <summary>True from the frame of the press to the one before the release.</summary>
    public bool PointerIsDown { get; private set; }

    /// <summary>The pointer was released in this frame, at <see cref="PointerPosition"/>.</summary>
    public bool PointerWentUp { get; private set; }

    /// <summary>Notches that the wheel turned in this frame; positive x is right, positive y away from the hand.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>This frame's typing in its order. Text comes only while <see cref="AcceptsText"/> is set.</summary>
    public IReadOnlyList<TypedInput> Typed => m_typed;

    /// <summary>Set while a text field is selected; on a touch screen this shows the keyboard.</summary>
    public bool AcceptsText { get; set; }

    /// <summary>Whether a press at a point is a slip, which nobody gets to see.</summary>
    internal Predicate<Vector2>? IsSlip { get; set; }

    public bool IsHeld(Key key) => m_heldKeys.Contains(key);

    public bool WentDown(Key key) => m_pressedKeys.Contains(key);

    public void MovePointer(Vector2 position) => m_events.Enqueue(new InputEvent(InputEventKind.PointerMoved, position));

    public void PressPointer(Vector2 position) => m_events.Enqueue(new InputEvent(InputEventKind.PointerPressed, position));

    public void ReleasePointer(Vector2 position) => m_events.Enqueue(new InputEvent(InputEventKind.PointerReleased, position));

    /// <summary>Ends a press whose release goes elsewhere: <see cref="PointerWentUp"/> stays false, and nothing is clicked.</summary>
    public void LosePointer() => m_events.Enqueue(new InputEvent(InputEventKind.PointerLost));

    public void TurnWheel(Vector2 notches) => m_events.Enqueue(new InputEvent(InputEventKind.WheelTurned, notches));

    /// <summary>Reports a pressed key, and again each time that holding it repeats.</summary>
    public void PressKey(Key key) => m_events.Enqueue(new InputEvent(InputEventKind.KeyPressed, Key: key));

    public void ReleaseKey(Key key) => m_events.Enqueue(new InputEvent(InputEventKind.KeyReleased, Key: key));

    public void TypeText(string text) => m_events.Enqueue(new InputEvent(InputEventKind.Typed, Text: text));

    /// <summary>Turns the queued events into the state of this frame.</summary>
    internal void Step()
    {
        PointerWentDown = false;
        PointerWentUp = false;
        m_wasPointerLost = false;
        Wheel = Vector2.Zero;
        m_typed.Clear();
        m_pressedKeys.Clear();

        while (m_events.TryPeek(out InputEvent next) && !MustWait(next))
            Apply(m_events.Dequeue());
    }

    /// <summary>
    /// A frame shows one press, release or loss, at the place where it happened: what the pointer did afterwards belongs to
    /// the next frame, or fast clicks and flicks would be lost.
    /// </summary>
    private bool MustWait(in InputEvent next) =>
        (PointerWentDown || PointerWentUp || m_wasPointerLost)
        && next.Kind is InputEventKind.PointerMoved or InputEventKind.PointerPressed or InputEventKind.PointerReleased or InputEventKind.PointerLost;

    private void Apply(in InputEvent input)
    {
        switch (input.Kind)
        {
            case InputEventKind.PointerMoved:
                PointerPosition = input.Point;
                break;
            case InputEventKind.PointerPressed:
                PointerPosition = input.Point;
                PointerWentDown = !PointerIsDown && IsSlip?.Invoke(input.Point) != true;
                PointerIsDown |= PointerWentDown;
                break;
            case InputEventKind.PointerReleased:
                PointerPosition = input.Point;
                PointerWentUp = PointerIsDown;
                PointerIsDown = false;
                break;
            case InputEventKind.PointerLost:
                m_wasPointerLost = PointerIsDown;
                PointerIsDown = false;
                break;
            case InputEventKind.WheelTurned:
                Wheel += input.Point;
                break;
            case InputEventKind.KeyPressed:
                if (m_heldKeys.Add(input.Key))
                    m_pressedKeys.Add(input.Key);
                m_typed.Add(new TypedInput(null, input.Key, IsHeld(Key.Shift), IsHeld(Key.Command)));
                break;
            case InputEventKind.KeyReleased:
                m_heldKeys.Remove(input.Key);
                break;
            case InputEventKind.Typed:
                m_typed.Add(new TypedInput(input.Text, Key.None));
                break;
        }
    }
}
