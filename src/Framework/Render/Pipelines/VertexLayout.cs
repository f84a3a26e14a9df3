using System.Text.Json.Serialization;

namespace Tallbrook.Framework.Render;

/// <summary>The parts of a vertex in their order.</summary>
public sealed record VertexLayout(IReadOnlyList<SerializableVertexAttribute> Attributes)
{
    /// <summary>That of all meshes of the engine.</summary>
    public static readonly VertexLayout Common = new(
    [
        new(VertexAttribute.Position, VertexFormat.Float32, 3, 0),
        new(VertexAttribute.Color, VertexFormat.Float32, 4, 0),
        new(VertexAttribute.TexCoord0, VertexFormat.Float32, 2, 0),
        new(VertexAttribute.TexCoord1, VertexFormat.Float32, 2, 0),
    ]);

    /// <summary>
    /// False for a null list as well as for an empty one.
    /// </summary>
    [JsonIgnore]
    public bool IsValid => Attributes is { Count: > 0 };

    /// <summary>
    /// A record would compare the lists by reference; this compares their attributes one by one, so
    /// order matters.
    /// </summary>
    public bool Equals(VertexLayout? other) => other is not null && Attributes.SequenceEqual(other.Attributes);

    /// <summary>
    /// Equal layouts have equal counts, as Equals requires. Different layouts of 4 attributes share
    /// the hash 4 and are told apart by Equals.
    /// </summary>
    public override int GetHashCode() => Attributes.Count;

    public override string ToString() => string.Join('\n', Attributes);
}
