using Tallbrook.Board.Model;

namespace Tallbrook.Board.Simulation;

/// <summary>
/// Lets items fall. In the board an item stands in the next cell as soon as it sets out for it; its graphic follows.
/// </summary>
public sealed partial class GravityManager : GameSystem<GravityManager>
{
    /// <summary>Whether any item falls or bounces.</summary>
    public bool IsGravityActive => throw new NotImplementedException();

    /// <summary>Gravity rests until it has been enabled as often as disabled.</summary>
    public void SetEnabled(bool enabled) => throw new NotImplementedException();

    /// <summary>Looks for falls again in the next frame, also if nothing has changed.</summary>
    public void TriggerScan() => Session.BoardManager.IncrementVersion();

    /// <summary>Drops whatever the item is doing. Its graphic stays where it is.</summary>
    public void ForgetItem(Item item) => throw new NotImplementedException();
}
