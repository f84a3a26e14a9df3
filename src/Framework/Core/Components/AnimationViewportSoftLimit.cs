using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>
/// Keeps an animated object in the picture: the further it leaves the middle, the less it gets on. Lengths are shares of
/// the view.
/// </summary>
public sealed class AnimationViewportSoftLimit : Component
{
    /// <summary>The first one in the scenes if none is set.</summary>
    public Camera? Camera { get; set; }

    /// <summary>Distance from the edge at which the object is first held back.</summary>
    public float Start { get; set; } = 0.1f;

    /// <summary>Distance from the edge that it never falls below.</summary>
    public float End { get; set; } = 0.01f;

    /// <summary>How far beyond the edge its animation can take it before it stands still.</summary>
    public float MaxOverflow { get; set; } = 0.3f;

    /// <summary>Exponent of the way between start and end.</summary>
    public float Softness { get; set; } = 0.5f;

    protected override void OnEnabled() => Camera ??= EngineHost.Current.World.FindFirst<Camera>();

    protected override void OnLateUpdate()
    {
        if (!Camera.Exists())
            return;
        Vector3 point = Camera.WorldToViewport(Transform.Position);
        Vector3 limited = new(Limit(point.X), Limit(point.Y), point.Z);
        if (limited != point)
            Transform.Position = Camera.ViewportToWorld(limited);
    }

    private float Limit(float coordinate)
    {
        if (coordinate > 1f - Start)
            return 1f - Limit(1f - coordinate);
        if (coordinate >= Start)
            return coordinate;
        float way = Math.Clamp((Start - coordinate) / (Start + MaxOverflow), 0f, 1f);
        return Start + ((End - Start) * MathF.Pow(way, Softness));
    }
}
