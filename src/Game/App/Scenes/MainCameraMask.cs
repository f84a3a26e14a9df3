using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Ui;

namespace Tallbrook.App;

/// <summary>While it is enabled, the main camera leaves all that is not shared to the camera of this component's scene.</summary>
internal sealed class MainCameraMask : Component
{
    private Camera m_camera = null!;

    /// <summary>The town has a camera of its own.</summary>
    public static void ShowHome(Camera camera) => camera.CullingMask = ~ObjectLayers.Mask(GameScenes.Saga);

    protected override void OnEnabled()
    {
        m_camera = SharedScene.Camera;
        m_camera.CullingMask = ObjectLayers.Mask(SharedScene.Layer);
    }

    protected override void OnDisabled() => ShowHome(m_camera);
}
