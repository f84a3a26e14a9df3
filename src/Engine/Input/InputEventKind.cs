namespace Tallbrook.Engine.Input;

internal enum InputEventKind
{
    PointerMoved,
    PointerPressed,
    PointerReleased,
    WheelTurned,
    KeyPressed,
    KeyReleased,
    Typed,
}
