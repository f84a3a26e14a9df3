using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Turns an object for as long as somebody can see it.</summary>
public sealed class RotateIndefinitely : Component
{
    private bool m_isVisible = true;

    /// <summary>Degrees a second about each axis.</summary>
    public Vector3 Velocity { get; set; } = new(0f, 0f, 540f);

    /// <summary>Takes a random velocity, up to <see cref="RandomMagnitude"/>, when the component is created.</summary>
    public bool RandomVelocity { get; set; }

    public float RandomMagnitude { get; set; } = 120f;

    /// <summary>Turns about the world's axes, not the object's own.</summary>
    public bool IsInWorldSpace { get; set; }

    protected override void OnCreated()
    {
        if (RandomVelocity)
            Velocity = RandomPointInSphere() * RandomMagnitude;
    }

    protected override void OnUpdate()
    {
        if (!m_isVisible)
            return;
        Quaternion turn = Rotations.FromEulerDegrees(Velocity * EngineHost.Current.Clock.DeltaTime);
        if (IsInWorldSpace)
            Transform.Rotation = turn * Transform.Rotation;
        else
            Transform.LocalRotation *= turn;
    }

    protected override void OnBecameVisible() => m_isVisible = true;

    protected override void OnBecameInvisible() => m_isVisible = false;

    private static Vector3 RandomPointInSphere()
    {
        while (true)
        {
            Vector3 point = (2f * new Vector3(Chance.Shared.NextSingle(), Chance.Shared.NextSingle(), Chance.Shared.NextSingle())) - Vector3.One;
            if (point.LengthSquared() <= 1f)
                return point;
        }
    }
}
