namespace Tallbrook.Board.View;

/// <summary>A part of an obstacle's graphic that shows how much is left of it.</summary>
public interface ILevelAnimator
{
    /// <summary>Does nothing at the level that is shown already.</summary>
    void SetLevel(int level);
}
