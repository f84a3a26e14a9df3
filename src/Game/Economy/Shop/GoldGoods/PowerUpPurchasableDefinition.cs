using System.Numerics;
using Tallbrook.Board.Model;

namespace Tallbrook.Economy;

/// <summary>Tools for the bar below the board, bought in a level.</summary>
public sealed class PowerUpPurchasableDefinition : PurchasableItemDefinition
{
    private DisposableInputBlocker? m_inputBlock;

    public int Index { get; private set; }

    public Vector3 Position { get; private set; }

    /// <summary>Notes the button that asks for the purchase, and where it is in the world.</summary>
    public void SetData(int index, Vector3 position) => (Index, Position) = (index, position);

    public override void OnPopUpEnter() => m_inputBlock = GameSession.Current!.InputManager.BlockInput(this);

    public override void OnPurchase() => DataVariable.Add(PackSize);

    public override void OnPopUpExit(bool didPurchase)
    {
        m_inputBlock?.Dispose();
        m_inputBlock = null;
    }
}
