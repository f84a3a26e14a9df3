using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;

namespace Tallbrook.Board.Specials;

/// <summary>Fires rockets.</summary>
public sealed class MatchRocketComponentManager : ComponentInteractionSystem<MatchRocket>
{
    protected override bool UseMoveOnInteraction => true;

    /// <summary>Fires a rocket item.</summary>
    /// <param name="fromIndex">The cells that the action came from.</param>
    public void UseItem(Item item, int[]? fromIndex) => throw new NotImplementedException();

    /// <summary>Fires a rocket where no item stands; beside the board nothing happens.</summary>
    /// <param name="gHandle">Taken over; a graphic is made unless it is valid.</param>
    /// <param name="reason">-1 for the rocket's own.</param>
    public void UseRocket(int cellIndex, MatchRocketData data, GraphicHandle gHandle = default, int reason = -1, int[]? fromIndex = null) =>
        throw new NotImplementedException();

    /// <summary>How much the rocket would hit now.</summary>
    public float GetPotentialHitScore(Item item) => throw new NotImplementedException();

    protected override void OnInteraction(ref InteractItemCommand evt) => throw new NotImplementedException();
}
