using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>
/// What lies in front of what on the board, from back to front. Items have the order 1 in the layer of their template, unless that
/// says otherwise, and effects the order 0 in theirs. How the parts of one thing lie is its own matter.
/// </summary>
public static class BoardOrder
{
    // The town behind the board
    public static readonly SortingData Vignette = new(0, 100);

    /// <summary>Behind the window, or it would shine through the corners that the frame doesn't fill.</summary>
    public static readonly SortingData FrameHighlight = new(0, 199);

    /// <summary>The board's shape, hidden until a view lifts it out of the dark.</summary>
    public static readonly SortingData Window = new(0, 200);

    public static readonly SortingData SpentDynamite = new(SortingUtility.BoardUnderlay, -5);
    public static readonly SortingData FrameShadow = new(SortingUtility.BoardUnderlay, -4);
    public static readonly SortingData Cells = new(SortingUtility.BoardUnderlay, -2);
    public static readonly SortingData Floor = new(SortingUtility.BoardUnderlay, -1);
    public static readonly SortingData CellTints = new(SortingUtility.BoardUnderlay, -1);
    public static readonly SortingData Frame = new(SortingUtility.BoardUnderlay, 0);
    public static readonly SortingData FrameMask = new(SortingUtility.BoardUnderlay, 1);
    public static readonly SortingData LitCells = new(SortingUtility.BoardUnderlay, 1);
    public static readonly SortingData PipeBacks = new(SortingUtility.BoardUnderlay, 2);

    public static readonly SortingData Ice = new(SortingUtility.BoardBackground, 0);
    public static readonly SortingData ThickIce = new(SortingUtility.BoardBackground, 1);

    public static readonly SortingData CactusBody = new(SortingUtility.BoardMerge, 0);
    public static readonly SortingData CactusPot = new(SortingUtility.BoardMerge, 2);

    public static readonly SortingData Pipes = new(SortingUtility.BoardForeground, 0);
    public static readonly SortingData Belt = new(SortingUtility.BoardForeground, 0);

    public static readonly SortingData IvyGround = new(SortingUtility.BoardOverlay, -1);
    public static readonly SortingData CloudOutline = new(SortingUtility.BoardOverlay, -1);
    public static readonly SortingData TreasureMap = new(SortingUtility.BoardOverlay, 1);
    public static readonly SortingData MapCover = new(SortingUtility.BoardOverlay, 2);

    // Before all items
    public static readonly SortingData HammerAtHome = new(SortingUtility.BoardEffect, -2);
    public static readonly SortingData Hud = new(SortingUtility.BoardEffect, -1);
    public static readonly SortingData GunGlow = new(SortingUtility.BoardEffect, 0);

    /// <summary>Of items that are drawn in one piece.</summary>
    public static readonly SortingData Glow = new(SortingUtility.BoardEffect, 1);
    public static readonly SortingData Blast = new(SortingUtility.BoardEffect, 10);
    public static readonly SortingData SparkTrail = new(SortingUtility.BoardEffect, 11);
    public static readonly SortingData Spark = new(SortingUtility.BoardEffect, 12);
    public static readonly SortingData PropellerShadow = new(SortingUtility.BoardEffect, 13);
    public static readonly SortingData PropellerTrail = new(SortingUtility.BoardEffect, 14);
    public static readonly SortingData Rocket = new(SortingUtility.BoardEffect, 14);
    public static readonly SortingData Fairy = new(SortingUtility.BoardEffect, 14);
    public static readonly SortingData OrbitBack = new(SortingUtility.BoardEffect, 14);
    public static readonly SortingData Propeller = new(SortingUtility.BoardEffect, 15);
    public static readonly SortingData OrbitFront = new(SortingUtility.BoardEffect, 16);
    public static readonly SortingData Ticket = new(SortingUtility.BoardEffect, 16);
    public static readonly SortingData StreakChest = new(SortingUtility.BoardEffect, 20);
    public static readonly SortingData ToolEffects = new(SortingUtility.BoardEffect, 25);
    public static readonly SortingData StreakTrail = new(SortingUtility.BoardEffect, 30);
    public static readonly SortingData HintedPair = new(SortingUtility.BoardEffect, 50);

    public static readonly SortingData Dark = new(SortingUtility.BoardUI, 0);
    public static readonly SortingData Fumes = new(SortingUtility.BoardUI, 1);
    public static readonly SortingData Pearl = new(SortingUtility.BoardUI, 7);

    // Above the dark
    public static readonly SortingData RisingHammer = new(SortingUtility.BoardUIOverlay, -2);
    public static readonly SortingData Lifted = new(SortingUtility.BoardUIOverlay, 0);
    public static readonly SortingData ZeplinBomb = new(SortingUtility.BoardUIOverlay, 5);
    public static readonly SortingData Tool = new(SortingUtility.BoardUIOverlay, 10);
    public static readonly SortingData LightBall = new(SortingUtility.BoardUIOverlay, 11);
    public static readonly SortingData ToolCard = new(SortingUtility.BoardUIOverlay, 30);
    public static readonly SortingData ToolCardGlitter = new(SortingUtility.BoardUIOverlay, 31);

    // Above items that are lifted out of the dark with their layers
    public static readonly SortingData NewItemCard = new(SortingUtility.BoardUIOverlay + 4, 0);
    public static readonly SortingData TutorialText = new(SortingUtility.BoardUIOverlay + 4, 1);
    public static readonly SortingData TutorialPointers = new(SortingUtility.BoardUIOverlay + 4, 3);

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
