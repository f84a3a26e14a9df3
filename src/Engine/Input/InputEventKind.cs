/*
 * Selects how InputState applies an event; the four pointer kinds may wait for the next frame.
 */
namespace Tallbrook.Engine.Input;

internal enum InputEventKind
{
    PointerMoved,
    PointerPressed,
    PointerReleased,
    PointerLost,
    WheelTurned,
    KeyPressed,
    KeyReleased,
    Typed,
}
