/*
 * Offers a lookup of an item's bounce state in the Try pattern.
 */
using Tallbrook.Board.Model;

namespace Tallbrook.Board.Simulation;

/// <content>How items land.</content>
public sealed partial class GravityManager
{
    public bool TryGetBounceState(Item item, out BounceState state) => throw new NotImplementedException();
}
