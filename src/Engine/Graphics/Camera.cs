using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>An orthographic view along z of its object. Cameras draw in ascending depth, one over the other.</summary>
public sealed class Camera : Component
{
    /// <summary>Half of the view's height in world units.</summary>
    public float OrthographicSize { get; set; } = 5f;

    public float Depth { get; set; }

    /// <summary>Takes the place of <see cref="Display.SortAxis"/> for this camera.</summary>
    public Vector3? SortAxis { get; set; }

    /// <summary>One bit for each of the <see cref="ObjectLayers"/> that it draws.</summary>
    public uint CullingMask { get; set; } = uint.MaxValue;

    /// <summary>Fills the view before drawing, or null to draw over what is there.</summary>
    public Color? Background { get; set; }

    /// <summary>What the camera draws into; null is the portrait view of the window.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Width by height of the picture.</summary>
    public float Aspect => PictureSize.X / PictureSize.Y;

    public Vector2 WorldSize => new(2f * OrthographicSize * Aspect, 2f * OrthographicSize);

    private Vector2 PictureSize => Target is null ? EngineHost.Current.View.Size : new Vector2(Target.Width, Target.Height);

    /// <summary>From the world to a square from -1 to 1 in x and y; z plays no part in drawing.</summary>
    internal Matrix4x4 WorldToClip
    {
        get
        {
            Matrix4x4 toCamera = Matrix4x4.CreateTranslation(-Transform.Position)
                * Matrix4x4.CreateFromQuaternion(Quaternion.Inverse(Transform.Rotation));
            return toCamera * Matrix4x4.CreateScale(new Vector3(2f / WorldSize.X, 2f / WorldSize.Y, 1f));
        }
    }

    /// <summary>From (0, 0) at the view's bottom left to (1, 1) at its top right; z is the distance from the camera.</summary>
    public Vector3 ViewportToWorld(Vector3 viewportPoint) =>
        Transform.ToWorldPoint(new Vector3((new Vector2(viewportPoint.X, viewportPoint.Y) - new Vector2(0.5f)) * WorldSize, viewportPoint.Z));

    public Vector3 WorldToViewport(Vector3 worldPoint)
    {
        Vector3 local = Transform.ToLocalPoint(worldPoint);
        return new Vector3((new Vector2(local.X, local.Y) / WorldSize) + new Vector2(0.5f), local.Z);
    }

    /// <summary>Converts from pixels of the camera's picture; in the view, pointers report them.</summary>
    public Vector3 PixelToWorld(Vector2 pixel) => ViewportToWorld(new Vector3(pixel / PictureSize, 0f));

    public Vector2 WorldToPixel(Vector3 worldPoint)
    {
        Vector3 viewport = WorldToViewport(worldPoint);
        return new Vector2(viewport.X, viewport.Y) * PictureSize;
    }

    protected override void OnEnabled() => EngineHost.Current.Display.Add(this);

    protected override void OnDisabled() => EngineHost.Current.Display.Remove(this);
}
