/*
 * Gives the canvas another camera only when the present one has stopped running or doesn't draw
 * its layer. It needs a Canvas on the same object.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;

namespace Tallbrook.Ui;

/// <summary>Keeps a canvas in front of a camera that draws it, whichever scenes are up.</summary>
internal sealed class ScreenCamera : Component
{
    private Canvas m_canvas = null!;

    protected override void OnCreated() => m_canvas = SceneObject.GetComponent<Canvas>()!;

    protected override void OnEnabled() => Follow();

    protected override void OnLateUpdate() => Follow();

    private void Follow()
    {
        // The last choice is taken unchecked; if it doesn't draw the layer, the next late update
        // searches again.
        if (!Draws(m_canvas.Camera))
            m_canvas.Camera = Find(CameraHelper.MainTag) ?? Find(CameraHelper.BoardTag) ?? ViewCamera.Main;
    }

    private Camera? Find(string tag) => CameraTag.Get(tag, search: false)?.Camera is { } camera && Draws(camera) ? camera : null;

    /// <summary>
    /// The mask has a bit for each layer: layer 5 needs bit 32.
    /// </summary>
    private bool Draws(Camera? camera) => camera is { IsRunning: true } && (camera.CullingMask & (1 << SceneObject.Layer)) != 0;
}
