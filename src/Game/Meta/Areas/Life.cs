using System.Numerics;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Meta;

public enum LifeMotion
{
    /// <summary>Leans to both sides around its pivot, as trees and moored boats do.</summary>
    Sway,

    /// <summary>Grows narrower and wider, as flags do.</summary>
    Flutter,

    Spin,

    /// <summary>Shines and fades.</summary>
    Pulse,

    /// <summary>Appears, travels and fades, again and again.</summary>
    Flow,

    /// <summary>Flows, and grows meanwhile.</summary>
    Puff,

    /// <summary>Travels there and back, looking where it goes. Its picture looks to the left.</summary>
    Pace,

    /// <summary>Paces on beating wings.</summary>
    Fly,
}

/// <summary>A kind of small thing that moves in an area.</summary>
[Designer]
public sealed class Life : DataAsset
{
    public Sprite Sprite { get; set; } = null!;

    public LifeMotion Motion { get; set; }

    /// <summary>Of one round of the motion.</summary>
    public float Seconds { get; set; } = 3f;

    public Vector2 Travel { get; set; }

    public float SwayDegrees { get; set; }

    /// <summary>How many follow each other through the round.</summary>
    public int Copies { get; set; } = 1;

    public Color Color { get; set; } = Color.White;

    /// <summary>With <see cref="TiltDegrees"/>, lays what spins into the plane of a wall.</summary>
    public Vector2 Stretch { get; set; } = Vector2.One;

    public float TiltDegrees { get; set; }
}

[Designer]
public sealed class PlacedLife
{
    public Life Kind { get; set; } = null!;

    public Vector2 Place { get; set; }

    public float Scale { get; set; } = 1f;

    /// <summary>Unless it is zero, takes the place of the kind's.</summary>
    public Vector2 Travel { get; set; }
}
