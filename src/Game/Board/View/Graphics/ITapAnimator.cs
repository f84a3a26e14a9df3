namespace Tallbrook.Board.View;

/// <summary>Answers in its own way when the player taps an item that does nothing.</summary>
public interface ITapAnimator
{
    void OnTapped();
}
