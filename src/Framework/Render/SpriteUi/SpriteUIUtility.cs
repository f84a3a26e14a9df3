using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

public static class SpriteUIUtility
{
    private const string MainCamera = "Main";

    /// <summary>The camera that sprite canvases are placed in front of, or null while there is none.</summary>
    public static Camera? CurrentCamera => CameraTag.Get(MainCamera, search: true)?.Camera;
}
