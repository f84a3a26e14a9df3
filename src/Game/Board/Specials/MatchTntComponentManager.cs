using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.View;

namespace Tallbrook.Board.Specials;

/// <summary>Fires bombs.</summary>
public sealed class MatchTntComponentManager : ComponentInteractionSystem<MatchTnt>
{
    protected override bool UseMoveOnInteraction => true;

    /// <summary>Fires a bomb item.</summary>
    public void UseItem(Item item, BoosterTriggerType triggerType, int fromIndex = -1) => throw new NotImplementedException();

    /// <summary>Blows up where no item stands.</summary>
    /// <param name="gHandle">Taken over; the blast is not seen unless it is valid.</param>
    /// <param name="speedMultiplier">How fast the blast spreads.</param>
    public void UseTnt(
        int cellIndex, MatchTntData data, BoosterTriggerType triggerType, GraphicHandle gHandle = default, float speedMultiplier = 1f) =>
        throw new NotImplementedException();

    /// <summary>How much the bomb would hit now.</summary>
    public float GetPotentialHitScore(Item item) => throw new NotImplementedException();

    protected override void OnInteraction(ref InteractItemCommand evt) => throw new NotImplementedException();
}
