/*
 * Names the two axes that ToDirection turns into a step on the grid.
 */
namespace Tallbrook.Board.Specials;

public enum Orientation
{
    Vertical = 0,
    Horizontal = 1,
}
