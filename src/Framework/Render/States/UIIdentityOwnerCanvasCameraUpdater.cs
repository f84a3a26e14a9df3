using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Framework.Render;

/// <summary>Gives a canvas the camera that a scene loaded later may bring.</summary>
public sealed class UIIdentityOwnerCanvasCameraUpdater : Component
{
    /// <summary>The one on the same object unless it is set.</summary>
    public Canvas? Canvas { get; set; }

    /// <inheritdoc cref="Canvas"/>
    public UIIdentityOwner? UIIdentityOwner { get; set; }

    /// <summary>Of a <see cref="CameraTag"/>.</summary>
    public string CameraId { get; set; } = "Main";

    /// <summary>A camera that the canvas has stays.</summary>
    public void UpdateCamera()
    {
        if (Canvas.Exists() && !Canvas.Camera.Exists())
            Canvas.Camera = CameraTag.Get(CameraId, search: true)?.Camera;
    }

    protected override void OnCreated()
    {
        Canvas ??= SceneObject.GetComponent<Canvas>();
        UIIdentityOwner ??= SceneObject.GetComponent<UIIdentityOwner>();
        UIIdentityOwner?.OnShow += UpdateCamera;
        UIIdentityOwner?.OnHide += UpdateCamera;
        UpdateCamera();
    }

    protected override void OnDestroyed()
    {
        UIIdentityOwner?.OnShow -= UpdateCamera;
        UIIdentityOwner?.OnHide -= UpdateCamera;
    }
}
