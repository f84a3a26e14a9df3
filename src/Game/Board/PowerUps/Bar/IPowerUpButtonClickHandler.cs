using System.Numerics;

namespace Tallbrook.Board.PowerUps;

/// <summary>Takes the clicks on the bar.</summary>
public interface IPowerUpButtonClickHandler
{
    /// <param name="buttonPosition">In the world.</param>
    void OnClickPowerUp(int i, Vector3 buttonPosition);
}
