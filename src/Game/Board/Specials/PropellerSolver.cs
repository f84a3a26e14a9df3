using Tallbrook.Board.Model;
using Tallbrook.Framework.Memory;

namespace Tallbrook.Board.Specials;

/// <summary>Rates hits on the board and chooses the best.</summary>
public static class PropellerSolver
{
    private static UArray<int> s_pendingHitCounts;

    /// <summary>Begins to count pending hits for a new board.</summary>
    public static void Initialize(int slotCount) => s_pendingHitCounts = new UArray<int>(slotCount, Allocator.Persistent);

    public static void Dispose()
    {
        if (s_pendingHitCounts.IsValid)
            s_pendingHitCounts.Dispose();
    }

    /// <summary>The hits that are on their way, one entry a slot.</summary>
    public static UArray<int> GetPendingHitCounts() => s_pendingHitCounts;

    /// <param name="count">Negative when the hit has landed or was given up.</param>
    public static void AddPendingHitCount(int slot, int count) => s_pendingHitCounts[slot] += count;

    /// <summary>Looks at the board as it is now.</summary>
    /// <param name="isCombo">Whether several propellers ask together.</param>
    /// <param name="isRetake">Whether a propeller asks again on its way.</param>
    /// <param name="propellerIndex">-1 if none is flying.</param>
    /// <param name="propellerSlots">The cells that the propellers start from.</param>
    public static PropellerState GetState(
        GameSession session, Allocator allocator, RangeParameters range, bool isCombo = false, bool isRetake = false, int propellerIndex = -1,
        int[]? propellerSlots = null) => throw new NotImplementedException();

    /// <summary>What a hit around the cell would be worth.</summary>
    public static float GetScore(in PropellerState state, int targetCell, RangeParameters range, int width, int height) =>
        throw new NotImplementedException();
}
