/*
 * Numbers the four sides in turn, so that two steps on, modulo 4, lies the opposite side: Left 0
 * and Right 2, Down 1 and Up 3.
 */
namespace Tallbrook.Board.Model.Components;

public enum Direction
{
    Left = 0,
    Down = 1,
    Right = 2,
    Up = 3,
}
