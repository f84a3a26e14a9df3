using Tallbrook.Engine.Graphics;

namespace Tallbrook.Board.View;

/// <summary>The materials that all graphics of the board share. The graphic manager sets them.</summary>
public static class MaterialUtility
{
    public static Material? FastMaterial { get; set; }

    public static Material? AdditiveBrightnessMaterial { get; set; }

    public static Material? ShadowMaterial { get; set; }
}
