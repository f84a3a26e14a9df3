/*
 * Names the looks of a button; Normal comes first, so State starts there.
 */
namespace Tallbrook.Engine.Ui;

public enum ButtonState
{
    Normal,
    Pressed,
    Disabled,
}
