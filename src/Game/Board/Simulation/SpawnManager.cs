using Tallbrook.Board.Match;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Simulation;

/// <summary>Refills the board from above.</summary>
public sealed partial class SpawnManager : GameSystem<SpawnManager>
{
    /// <summary>The slots that items fall into, in ascending order.</summary>
    public IReadOnlyList<int> SpawnSlots => throw new NotImplementedException();

    /// <summary>Patterns of four and more cells that one step turns into a match, to rate boards by.</summary>
    public IReadOnlyList<MatchShape> OneMoveShapesExcept3 => throw new NotImplementedException();

    /// <summary>Whether some slot has room for another item.</summary>
    public bool CanSpawn() => throw new NotImplementedException();

    /// <summary>Whether items can still fall into the cell from straight above.</summary>
    public bool HasSpawnAbove(Vector2Int cell) => throw new NotImplementedException();

    /// <summary>The template that would fall into the slot next.</summary>
    public int GetNextSpawnAt(int slotIndex) => throw new NotImplementedException();
}
