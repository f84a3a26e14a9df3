using System.Numerics;
using Tallbrook.Engine.Animation;

namespace Tallbrook.Board.View;

/// <summary>
/// A ring around a point of the board in which items are pushed away, scaled or tinted. Lengths are in slots. Copies stand for
/// the same field.
/// </summary>
/// <param name="controller">Decides what the field does to items.</param>
public struct ForceField(ForceFieldController controller) : IEquatable<ForceField>
{
    private static int s_lastId;

    public int Id { get; } = ++s_lastId;

    /// <summary>False for the default one.</summary>
    public readonly bool IsValid => Id != 0;

    public ForceFieldController Controller { get; } = controller;

    /// <summary>Only the four fields with the lowest values act.</summary>
    public int Priority { get; init; }

    public Vector3 Origin { get; set; }

    public float MinDistance { get; set; }

    public float MaxDistance { get; set; }

    /// <summary>What the field makes of an item's scale or colour, or how far it pushes the item.</summary>
    public Vector4 Strength { get; set; }

    /// <summary>Measures from a slot to the origin.</summary>
    public Func<Vector3, Vector3, float> DistanceFunction { get; init; } = ForceFieldManager.EuclideanDistance;

    /// <summary>The share of the strength from the ring's inner edge, at 0, to its outer one, at 1.</summary>
    public Curve FalloffCurve { get; init; } = controller.Manager.InverseSquaredFalloff;

    public readonly bool Equals(ForceField other) => Id == other.Id;

    public override readonly bool Equals(object? obj) => obj is ForceField other && Equals(other);

    public override readonly int GetHashCode() => Id;
}
