using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Keeps an object turned the way its camera looks.</summary>
public sealed class FaceCamera : Component
{
    /// <summary>The first one in the scenes if none is set.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Without it the object looks the other way, at the camera.</summary>
    public bool Reverse { get; set; } = true;

    protected override void OnCreated() => Camera ??= EngineHost.Current.World.FindFirst<Camera>();

    protected override void OnLateUpdate()
    {
        if (!Camera.Exists())
            return;
        Vector3 forward = Camera.Transform.ToWorldDirection(Reverse ? Vector3.UnitZ : -Vector3.UnitZ);
        Transform.Rotation = Rotations.Look(forward, Transform.ToWorldDirection(Vector3.UnitY));
    }
}
