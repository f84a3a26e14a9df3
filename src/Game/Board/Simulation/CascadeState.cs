/*
 * Lists the states that CascadeManager can report, None being the default.
 */
namespace Tallbrook.Board.Simulation;

public enum CascadeState
{
    None = 0,
    Gravity = 1,
}
