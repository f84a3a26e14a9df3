/*
 * Holds one material property's id and value in a form that can be compared, hashed and applied
 * later. Numbers, vectors, colours and the first row of a matrix share one Vector4, while textures
 * and the other three rows have fields of their own. PropertyOverrideCollection finds overrides by
 * PropertyId, sums their Hash and calls Apply on each.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>A value for one property of a material.</summary>
public readonly struct PropertyOverride : IEquatable<PropertyOverride>
{
    private const float Threshold = 0.001f;

    /// <summary>Those of a matrix behind the first.</summary>
    private readonly Vector4[] m_rows = [];

    public PropertyOverride(int id, float value)
        : this(id, MaterialOverrideType.Float, new Vector4(value, 0f, 0f, 0f))
    {
    }

    public PropertyOverride(int id, Vector4 value)
        : this(id, MaterialOverrideType.Vector, value)
    {
    }

    public PropertyOverride(int id, Color value)
        : this(id, MaterialOverrideType.Color, value)
    {
    }

    /// <param name="id">The first of four properties that take the rows.</param>
    public PropertyOverride(int id, in Matrix4x4 value)
        : this(id, MaterialOverrideType.Matrix, value.GetRow(0)) => m_rows = [value.GetRow(1), value.GetRow(2), value.GetRow(3)];

    public PropertyOverride(int id, Texture? value)
    {
        PropertyId = id;
        Type = MaterialOverrideType.Texture;
        Texture = value;
        // A null texture counts as 0 here, and it is still an override: Apply then sets the
        // property to null.
        Hash = (id * 397) ^ (value?.InstanceId ?? 0);
    }

    private PropertyOverride(int id, MaterialOverrideType type, Vector4 value)
    {
        PropertyId = id;
        Type = type;
        Value = value;
        // Only x enters the hash, so values that differ in y, z or w alone share one and Equals
        // has to tell them apart. For id 3 and x 0.5 it is 1191 ^ 508 = 1371.
        Hash = (id * 397) ^ (int)(value.X * 1017f);
    }

    public int PropertyId { get; }

    public MaterialOverrideType Type { get; }

    /// <summary>A number stands in x.</summary>
    public Vector4 Value { get; }

    public Texture? Texture { get; }

    public int Hash { get; }

    public void Apply(Material material)
    {
        if (Type == MaterialOverrideType.Texture)
            material.Set(PropertyId, Texture);
        else
            material.Set(PropertyId, Value);
        // Writes the remaining rows of a matrix: with id 40, row 0 went to 40 above and these go
        // to 41, 42 and 43. The null check covers a default struct, for which no constructor has
        // created the array.
        for (int i = 0; i < m_rows?.Length; i++)
            material.Set(PropertyId + 1 + i, m_rows[i]);
    }

    /// <summary>Numbers are equal within 0.001.</summary>
    public bool Equals(PropertyOverride other) =>
        PropertyId == other.PropertyId && Texture == other.Texture && m_rows.AsSpan().SequenceEqual(other.m_rows)
        && Vector4.LessThanOrEqualAll(Vector4.Abs(Value - other.Value), new Vector4(Threshold));

    public override bool Equals(object? obj) => obj is PropertyOverride other && Equals(other);

    public override int GetHashCode() => Hash;
}
