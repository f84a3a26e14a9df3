/*
 * Grades how a command was answered; None is what an unset result holds.
 */
namespace Tallbrook.Board.Events;

public enum CommandResult
{
    None = 0,
    Negative = 5,
    Positive = 10,
}
