using System.Globalization;

namespace Tallbrook.Framework.Render;

/// <param name="Dimension">How many numbers it has.</param>
/// <param name="Stream">The buffer that holds it.</param>
public sealed record SerializableVertexAttribute(VertexAttribute Attribute, VertexFormat Format, int Dimension, int Stream)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Attribute} {Format} {Dimension} {Stream}");
}
