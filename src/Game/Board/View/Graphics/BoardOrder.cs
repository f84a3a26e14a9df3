using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>
/// What lies in front of what on the board, from back to front. Items have the order 1 in the layer of their template, unless that
/// says otherwise, and effects the order 0 in theirs. How the parts of one thing lie is its own matter.
/// </summary>
public static class BoardOrder
{
    // The town behind the board
    public static readonly BoardPlace Vignette = new(0, 100);

    /// <summary>The board's shape, hidden until a view lifts it out of the dark.</summary>
    public static readonly BoardPlace Window = new(0, 200);

    public static readonly BoardPlace SpentDynamite = new(SortingUtility.BoardUnderlay, -5);
    public static readonly BoardPlace FrameShadow = new(SortingUtility.BoardUnderlay, -4);
    public static readonly BoardPlace FrameHighlight = new(SortingUtility.BoardUnderlay, -3);
    public static readonly BoardPlace Cells = new(SortingUtility.BoardUnderlay, -2);
    public static readonly BoardPlace Floor = new(SortingUtility.BoardUnderlay, -1);
    public static readonly BoardPlace CellTints = new(SortingUtility.BoardUnderlay, -1);
    public static readonly BoardPlace Frame = new(SortingUtility.BoardUnderlay, 0);
    public static readonly BoardPlace FrameMask = new(SortingUtility.BoardUnderlay, 1);
    public static readonly BoardPlace LitCells = new(SortingUtility.BoardUnderlay, 1);
    public static readonly BoardPlace PipeBacks = new(SortingUtility.BoardUnderlay, 2);

    public static readonly BoardPlace Ice = new(SortingUtility.BoardBackground, 0);
    public static readonly BoardPlace ThickIce = new(SortingUtility.BoardBackground, 1);

    public static readonly BoardPlace CactusBody = new(SortingUtility.BoardMerge, 0);
    public static readonly BoardPlace CactusPot = new(SortingUtility.BoardMerge, 2);

    public static readonly BoardPlace Pipes = new(SortingUtility.BoardForeground, 0);
    public static readonly BoardPlace Belt = new(SortingUtility.BoardForeground, 0);

    public static readonly BoardPlace IvyGround = new(SortingUtility.BoardOverlay, -1);
    public static readonly BoardPlace CloudOutline = new(SortingUtility.BoardOverlay, -1);
    public static readonly BoardPlace TreasureMap = new(SortingUtility.BoardOverlay, 1);
    public static readonly BoardPlace MapCover = new(SortingUtility.BoardOverlay, 2);

    // Before all items
    public static readonly BoardPlace HammerAtHome = new(SortingUtility.BoardEffect, -2);
    public static readonly BoardPlace Hud = new(SortingUtility.BoardEffect, -1);
    public static readonly BoardPlace GunGlow = new(SortingUtility.BoardEffect, 0);

    /// <summary>Of items that are drawn in one piece.</summary>
    public static readonly BoardPlace Glow = new(SortingUtility.BoardEffect, 1);
    public static readonly BoardPlace Blast = new(SortingUtility.BoardEffect, 10);
    public static readonly BoardPlace SparkTrail = new(SortingUtility.BoardEffect, 11);
    public static readonly BoardPlace Spark = new(SortingUtility.BoardEffect, 12);
    public static readonly BoardPlace PropellerShadow = new(SortingUtility.BoardEffect, 13);
    public static readonly BoardPlace PropellerTrail = new(SortingUtility.BoardEffect, 14);
    public static readonly BoardPlace Rocket = new(SortingUtility.BoardEffect, 14);
    public static readonly BoardPlace Fairy = new(SortingUtility.BoardEffect, 14);
    public static readonly BoardPlace Propeller = new(SortingUtility.BoardEffect, 15);
    public static readonly BoardPlace Ticket = new(SortingUtility.BoardEffect, 16);
    public static readonly BoardPlace StreakChest = new(SortingUtility.BoardEffect, 20);
    public static readonly BoardPlace ToolEffects = new(SortingUtility.BoardEffect, 25);
    public static readonly BoardPlace StreakTrail = new(SortingUtility.BoardEffect, 30);
    public static readonly BoardPlace HintedPair = new(SortingUtility.BoardEffect, 50);

    public static readonly BoardPlace Dark = new(SortingUtility.BoardUI, 0);
    public static readonly BoardPlace Fumes = new(SortingUtility.BoardUI, 1);
    public static readonly BoardPlace Pearl = new(SortingUtility.BoardUI, 7);

    // Above the dark
    public static readonly BoardPlace RisingHammer = new(SortingUtility.BoardUIOverlay, -2);
    public static readonly BoardPlace Lifted = new(SortingUtility.BoardUIOverlay, 0);
    public static readonly BoardPlace ZeplinBomb = new(SortingUtility.BoardUIOverlay, 5);
    public static readonly BoardPlace Tool = new(SortingUtility.BoardUIOverlay, 10);
    public static readonly BoardPlace LightBall = new(SortingUtility.BoardUIOverlay, 11);
    public static readonly BoardPlace ToolCard = new(SortingUtility.BoardUIOverlay, 30);
    public static readonly BoardPlace ToolCardGlitter = new(SortingUtility.BoardUIOverlay, 31);

    // Above items that are lifted out of the dark with their layers
    public static readonly BoardPlace NewItemCard = new(SortingUtility.BoardUIOverlay + 4, 0);
    public static readonly BoardPlace TutorialText = new(SortingUtility.BoardUIOverlay + 4, 1);
    public static readonly BoardPlace TutorialPointers = new(SortingUtility.BoardUIOverlay + 4, 3);

    // How far a graphic rises above where it lies by itself while something happens to it. These are added:
    public static readonly SortingOffsetValue Refused = new(0, 2);
    public static readonly SortingOffsetValue Hinted = new(0, 50);
    public static readonly SortingOffsetValue Merging = new(2, 0);
    public static readonly SortingOffsetValue Thrown = new(2, 0);
    public static readonly SortingOffsetValue Swapped = new(3, 0);

    // These replace the item's own layer, counted from the board's background:
    public static readonly SortingOffsetValue Stump = new(2, 50);
    public static readonly SortingOffsetValue Front = new(4, 0);
    public static readonly SortingOffsetValue Charged = new(4, 2);
    public static readonly SortingOffsetValue Carried = new(4, 10);
    public static readonly SortingOffsetValue StreakReward = new(5, 0);

    /// <summary>Puppets begin a layer above pictures.</summary>
    public static readonly SortingOffsetValue FlyingPuppet = new(5, 6);
    public static readonly SortingOffsetValue AboveHud = new(6, 0);
}
