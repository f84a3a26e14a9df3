using Tallbrook.Board.Model;

namespace Tallbrook.Board.Match;

/// <summary>Makes a swap of a press and a drag.</summary>
public sealed class MatchInputModule : GameSystemModule<MatchManager>
{
    /// <summary>The slot can't be swiped until it has been enabled as often. Slots beside the board are ignored.</summary>
    public void DisableSlotInput(int slot) => throw new NotImplementedException();

    /// <returns>Whether the slot is free again.</returns>
    public bool EnableSlotInput(int slot) => throw new NotImplementedException();

    public bool IsSlotInputEnabled(int slot) => throw new NotImplementedException();

    /// <summary>Forgets a press that has not become a swipe.</summary>
    public void ClearInput() => throw new NotImplementedException();
}
