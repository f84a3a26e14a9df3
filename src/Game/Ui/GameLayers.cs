using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Render;

namespace Tallbrook.Ui;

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

    /// <summary>Screens cover the board, whose own layers <see cref="SortingUtility"/> knows.</summary>
    public static readonly int MainCanvas = s_names.Length - 1;

    /// <summary>Called once, before anything is drawn.</summary>
    public static void Define() => SortingLayers.Define(s_names);
}
