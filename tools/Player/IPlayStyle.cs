using Tallbrook.Board.Model;

namespace Tallbrook.Player;

/// <summary>How a machine plays.</summary>
public interface IPlayStyle
{
    /// <summary>Runs before the level starts.</summary>
    void Prepare(Random random)
    {
    }

    /// <summary>Asked before each frame and gesture.</summary>
    bool Leaves(GameSession session, Random random) => false;

    /// <summary>Asked in every frame while the board is at work.</summary>
    /// <returns>Null to wait until it rests.</returns>
    Gesture? Interrupt(GameSession session, Random random);

    /// <summary>Asked when the board waits for the player.</summary>
    /// <returns>Null if there is nothing left to do.</returns>
    Gesture? Choose(GameSession session, Random random);
}
