/*
 * Names the directions a template can choose; an unset field means None.
 */
namespace Tallbrook.Board.Composite;

public enum CompositeItemDirection
{
    None = 0,
    Down = 3,
    Left = 6,
    Up = 9,
    Right = 12,
}
