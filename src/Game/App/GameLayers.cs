/*
 * Turns a fixed list of layer names into numbers, where a name's place in the list is its depth.
 * Define hands the list to the engine, and the fields look up their places in it. The list must
 * stay declared above them, because static fields are set in textual order.
 */
using Tallbrook.Engine.Graphics;

namespace Tallbrook.App;

/// <summary>The game's sorting layers from back to front.</summary>
public static class GameLayers
{
    private static readonly string[] s_names =
    [
        "Default", "MetaSprites", "MetaTiles",
        "Board_Underlay", "Board_Background", "Board_Default", "Board_Foreground", "Board_Overlay", "Board_Effect", "Board_UI", "Board_UI_Overlay",
        "Spare_1", "Spare_2", "Spare_3", "Spare_4", "Spare_5", "Spare_6",
        "MainCanvas",
    ];

    public static readonly int Default = PlaceOf("Default");
    public static readonly int MetaSprites = PlaceOf("MetaSprites");
    public static readonly int MetaTiles = PlaceOf("MetaTiles");
    public static readonly int BoardUnderlay = PlaceOf("Board_Underlay");
    public static readonly int BoardBackground = PlaceOf("Board_Background");
    public static readonly int BoardDefault = PlaceOf("Board_Default");
    public static readonly int BoardForeground = PlaceOf("Board_Foreground");
    public static readonly int BoardOverlay = PlaceOf("Board_Overlay");
    public static readonly int BoardEffect = PlaceOf("Board_Effect");
    public static readonly int BoardUi = PlaceOf("Board_UI");
    public static readonly int BoardUiOverlay = PlaceOf("Board_UI_Overlay");
    public static readonly int MainCanvas = PlaceOf("MainCanvas");

    /// <summary>Called once, before anything is drawn.</summary>
    public static void Define() => SortingLayers.Define(s_names);

    /// <summary>
    /// Counts from 0, so Board_Underlay is 3 and MainCanvas, after the six spares, is 17. A name
    /// that is not in the list gives -1 and no exception.
    /// </summary>
    private static int PlaceOf(string name) => Array.IndexOf(s_names, name);
}
