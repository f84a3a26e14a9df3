/*
 * Tells the two ways a wall can lie, with explicit numbers that do not depend on the order of the
 * names.
 */
namespace Tallbrook.Board.Model.Components;

public enum LinkBorderDirection
{
    Horizontal = 0,
    Vertical = 1,
}
