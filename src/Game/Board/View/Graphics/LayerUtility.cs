using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>The object layers that things of the board are put on.</summary>
public static class LayerUtility
{
    public static int DefaultLayer => ObjectLayers.Default;

    /// <summary>For what is drawn over the bars.</summary>
    public static int UIOverlayLayer => ObjectLayers.IndexOf("UI_Overlay");
}
