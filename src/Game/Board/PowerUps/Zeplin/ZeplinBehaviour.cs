/*
 * Passes the bomb drops of the flight on to the PowerUp_Zeplin given to SetPowerUp, which has to
 * be called before the first drop, or the drop is only logged as an error.
 */
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;

namespace Tallbrook.Board.PowerUps;

/// <summary>Tells the power-up when the zeppelin's flight lets a bomb go.</summary>
public sealed class ZeplinBehaviour : Component
{
    private PowerUp_Zeplin? m_powerUp;

    /// <summary>One for each bomb.</summary>
    public IReadOnlyList<Transform> BombDropPositions { get; set; } = [];

    public void SetPowerUp(PowerUp_Zeplin powerUp) => m_powerUp = powerUp;

    [DesignerCallable]
    public void OnBombDrop(int index)
    {
        // The index counts from 0, so index 0 logs bomb 1.
        EngineLog.Info($"Bomb {index + 1} dropped");
        if (m_powerUp is null)
            EngineLog.Error("ZeplinBehaviour: m_powerUp is null", this);
        else
            m_powerUp.OnBombDropped(index, BombDropPositions[index].Position).Forget();
    }
}
