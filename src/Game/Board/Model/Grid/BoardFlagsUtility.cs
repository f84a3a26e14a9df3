namespace Tallbrook.Board.Model;

public static class BoardFlagsUtility
{
    /// <summary>Everything that keeps a cell as it is.</summary>
    public const BoardFlags AllRestrictions =
        BoardFlags.DisableMove | BoardFlags.DisableAcceptDrag | BoardFlags.DisableLink | BoardFlags.DisableDefaultAction |
        BoardFlags.DisableSelfFall | BoardFlags.DisableSlotFall | BoardFlags.DisableReceiveBombDamage |
        BoardFlags.DisableReceiveLinkDamage | BoardFlags.DisableInput | BoardFlags.IgnoreChainBomb | BoardFlags.DisableSpawn |
        BoardFlags.DisableReplace;

    private static int s_nextId = 1;

    /// <summary>Another id at every reading, for flags that are to be taken off a cell by their own id.</summary>
    public static int NextId => s_nextId++;

    public static BoardFlags Except(this BoardFlags flags, BoardFlags except) => flags & ~except;

    public static bool ContainsAny(this BoardFlags flags, BoardFlags other) => (flags & other) != 0;

    /// <summary>True also for an empty set of others.</summary>
    public static bool ContainsAll(this BoardFlags flags, BoardFlags other) => (flags & other) == other;
}
