using Tallbrook.Board.Model;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;

namespace Tallbrook.Ui;

/// <summary>Which camera draws the interface now.</summary>
public static class CameraHelper
{
    public const string MainTag = "Main";
    public const string BoardTag = "BoardUI";

    public static string ActiveCameraTag => GameSession.Current is { IsInitialized: true } ? BoardTag : MainTag;

    /// <summary>The canvas gets no camera if none bears the tag.</summary>
    public static void SetActiveUICamera(Canvas canvas)
    {
        canvas.Camera = CameraTag.Get(ActiveCameraTag, search: true)?.Camera;
        canvas.Place();
    }
}
