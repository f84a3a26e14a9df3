using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Ui;

/// <summary>Shows the same width of the world in every portrait; a taller one shows more above and below.</summary>
internal sealed class ViewCamera : Component
{
    private Camera m_camera = null!;

    /// <summary>The camera that was added last, for scenes that have only one.</summary>
    public static Camera Main { get; private set; } = null!;

    /// <summary>Of the view in world units.</summary>
    public float Width
    {
        get;
        set
        {
            field = value;
            Fit();
        }
    }

    /// <param name="width">Of the view in world units.</param>
    /// <param name="y">Height of the view's middle in the world.</param>
    public static Camera Add(float width, float y = 0f, Transform? parent = null)
    {
        SceneObject node = new("Camera", parent);
        node.Transform.Position = new Vector3(0f, y, -10f);
        Main = node.AddComponent<Camera>();
        node.AddComponent<ViewCamera>(v => (v.m_camera, v.Width) = (Main, width));
        return Main;
    }

    protected override void OnLateUpdate() => Fit();

    private void Fit() => m_camera.OrthographicSize = Width / m_camera.Aspect / 2f;
}
