using JetBrains.Annotations;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>Gives the canvas on its object the active camera when it is enabled, and again whenever that one goes.</summary>
public sealed class CanvasCameraSetter : Component
{
    [PublicAPI]
    public static string ActiveCameraTag => CameraHelper.ActiveCameraTag;

    private Canvas Canvas => field ??= SceneObject.GetComponent<Canvas>()!;

    protected override void OnEnabled() => CameraHelper.SetActiveUICamera(Canvas);

    protected override void OnUpdate()
    {
        if (Canvas.Camera is not { IsRunning: true })
            CameraHelper.SetActiveUICamera(Canvas);
    }
}
