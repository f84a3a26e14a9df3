namespace Tallbrook.Board.Model;

/// <summary>
/// What an item or a cell is and what it may not do. Data and stored flag sets hold the numbers; cells take only the flags
/// of the first 32 bits.
/// </summary>
[Flags]
public enum BoardFlags : ulong
{
    None = 0,

    /// <summary>Can be matched with others of its chain.</summary>
    LinkItem = 1UL << 0,
    Obstacle = 1UL << 1,
    PotentialGoal = 1UL << 2,
    SpecialItem = 1UL << 3,
    TileSetIgnore = 1UL << 4,
    RenderOutsideBoard = 1UL << 5,
    DontInitializeGraphics = 1UL << 6,
    DisableShapeDeformations = 1UL << 7,
    Rocket = 1UL << 8,
    DisableLinkDamage = 1UL << 9,
    DisableCrossFallLeft = 1UL << 10,
    DisableCrossFallRight = 1UL << 11,

    /// <summary>Can't be swiped, but another item can still be swiped onto it.</summary>
    DisableMove = 1UL << 12,
    DisableAcceptDrag = 1UL << 13,

    /// <summary>Neither matches nor swaps.</summary>
    DisableLink = 1UL << 14,
    DisableDefaultAction = 1UL << 15,
    DisableSelfFall = 1UL << 16,

    /// <summary>Gravity leaves the cell alone.</summary>
    DisableSlotFall = 1UL << 17,
    DisableReceiveBombDamage = 1UL << 18,
    DisableReceiveLinkDamage = 1UL << 19,
    DisableLinearFall = 1UL << 20,
    DisableInput = 1UL << 21,
    IgnoreChainBomb = 1UL << 22,
    DisableSpawn = 1UL << 23,
    DisableBombDamageDestroy = 1UL << 24,

    /// <summary>A flag of its own, not the two one-sided ones together.</summary>
    DisableCrossFall = 1UL << 25,
    DisableSounds = 1UL << 26,
    DisableReplace = 1UL << 27,

    /// <summary>A special piece that fires when it is tapped or swapped.</summary>
    Booster = 1UL << 28,
    DisableDealLinkDamage = 1UL << 29,
    DisableMultipleLinkDamage = 1UL << 30,
    DisableMultipleBombDamage = 1UL << 31,
    DisableSlotFill = 1UL << 32,
    AllowReceiveBombDamageBelow = 1UL << 33,
    Jelly = 1UL << 34,
    EmptyCell = 1UL << 35,
}
