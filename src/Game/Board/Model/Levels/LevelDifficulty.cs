/*
 * Levels store these numbers as "difficulty"; without one they count as Medium.
 */
namespace Tallbrook.Board.Model.Levels;

public enum LevelDifficulty
{
    Easy = 0,
    Medium = 1,
    Hard = 2,
    SuperHard = 3,
}
