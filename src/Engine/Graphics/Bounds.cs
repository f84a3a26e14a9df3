using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>A box along the axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public Vector3 Center => (Min + Max) / 2f;

    public Vector3 Size => Max - Min;

    /// <summary>The box around this one after a transformation.</summary>
    public Bounds Transform(in Matrix4x4 matrix)
    {
        Vector3 center = Vector3.Transform(Center, matrix);
        Vector3 half = Size / 2f;
        Vector3 reach = (Vector3.Abs(new Vector3(matrix.M11, matrix.M12, matrix.M13)) * half.X)
            + (Vector3.Abs(new Vector3(matrix.M21, matrix.M22, matrix.M23)) * half.Y)
            + (Vector3.Abs(new Vector3(matrix.M31, matrix.M32, matrix.M33)) * half.Z);
        return new Bounds(center - reach, center + reach);
    }

    public Bounds Include(in Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>Whether they overlap when seen along the z axis.</summary>
    public bool OverlapsInPlane(in Bounds other) => Min.Y < other.Max.Y && other.Min.Y < Max.Y && Min.X < other.Max.X && other.Min.X < Max.X;
}
