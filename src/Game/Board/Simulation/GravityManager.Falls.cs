using Tallbrook.Board.Model;

namespace Tallbrook.Board.Simulation;

/// <content>Where items fall to and how fast.</content>
public sealed partial class GravityManager
{
    public bool IsFalling(Item item) => throw new NotImplementedException();

    public bool IsFallingOrBouncing(Item item) => throw new NotImplementedException();

    /// <summary>Whether the falling item would find another cell below.</summary>
    public bool PredictWillContinueFall(Item item) => throw new NotImplementedException();

    /// <summary>Whether an item has only just left the slot, so that nothing may follow yet.</summary>
    public bool IsDisabledFallStartTarget(int slot) => throw new NotImplementedException();

    /// <summary>Lets an item that has just been put into its slot fall in from the cell above.</summary>
    public void AnimateSpawnedItem(Item spawnedItem) => throw new NotImplementedException();
}
