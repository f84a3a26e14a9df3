using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Model;

/// <summary>Decides which of the player's gestures the board takes and makes commands of them.</summary>
public sealed class InputManager : GameSystem<InputManager>
{
    /// <summary>The distances in cells within which the board's view looks for what the player meant.</summary>
    [Designer]
    public float MinAimAssistRange { get; set; } = 0.5f;

    /// <inheritdoc cref="MinAimAssistRange"/>
    [Designer]
    public float MaxAimAssistRange { get; set; } = 1.75f;

    /// <summary>Whether nobody blocks the board.</summary>
    public bool InputEnabled => throw new NotImplementedException();

    public bool DidClickOnSlot => throw new NotImplementedException();

    /// <summary>Keeps the player off the board. Each blocker counts once, however often it asks.</summary>
    public DisposableInputBlocker BlockInput(object blocker) => throw new NotImplementedException();

    public void UnblockInput(object blocker) => throw new NotImplementedException();

    /// <summary>The slot takes no input until it has been enabled as often.</summary>
    public void DisableSlotInput(int slot) => throw new NotImplementedException();

    /// <returns>Whether the slot is free again.</returns>
    public bool EnableSlotInput(int slot) => throw new NotImplementedException();

    public bool IsSlotInputEnabled(int slot) => throw new NotImplementedException();

    /// <inheritdoc cref="DisableSlotInput"/>
    public void DisableSlotLink(int slot) => throw new NotImplementedException();

    /// <inheritdoc cref="EnableSlotInput"/>
    public bool EnableSlotLink(int slot) => throw new NotImplementedException();

    public bool IsSlotLinkEnabled(int slot) => throw new NotImplementedException();

    /// <summary>Whether the board would take input at the slot now.</summary>
    public bool CanEvaluateInput(int slot) => throw new NotImplementedException();

    /// <summary>Acts as if the player had tapped the slot.</summary>
    public void SendSlotInteractionCommand(int slot) => throw new NotImplementedException();

    public void ClearDraggedSlot() => throw new NotImplementedException();
}
