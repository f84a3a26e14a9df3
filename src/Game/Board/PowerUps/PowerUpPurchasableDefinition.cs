using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Economy;

namespace Tallbrook.Board.PowerUps;

/// <summary>Tools for the bar below the board, bought in a level. What was bought is armed at once.</summary>
public sealed class PowerUpPurchasableDefinition : PurchasableItemDefinition
{
    private GameSession? m_session;
    private int m_index;
    private Vector3 m_position;

    /// <summary>Null once the level in which the popup opened is over.</summary>
    private PowerUpManager? PowerUps => m_session is { IsCurrent: true } ? m_session.GetSystem<PowerUpManager>() : null;

    /// <summary>Notes the button that asks for the purchase, and where it is in the world.</summary>
    public void SetData(int index, Vector3 position)
    {
        m_index = index;
        m_position = position;
    }

    public override void OnPopUpEnter()
    {
        m_session = GameSession.Current;
        m_session?.InputManager.BlockInput(this);
    }

    public override void OnPurchase()
    {
        if (PowerUps is { } powerUps)
            powerUps.OnPowerUpPurchased(m_index, PackSize);
        else
            DataVariable.Add(PackSize);
    }

    public override void OnPopUpExit(bool didPurchase)
    {
        if (PowerUps is not { } powerUps)
            return;

        m_session!.InputManager.UnblockInput(this);
        powerUps.RefreshAllPowerUpUIs();
        if (didPurchase)
            powerUps.OnClickPowerUp(m_index, m_position);
    }
}
