/*
 * Names the number types of vertex attributes; SerializableVertexAttribute combines one with a
 * dimension and a stream.
 */
namespace Tallbrook.Framework.Render;

/// <summary>Stored collections hold the numbers.</summary>
public enum VertexFormat
{
    Float32 = 0,
    Float16 = 1,
    UNorm8 = 2,
    SNorm8 = 3,
    UNorm16 = 4,
    SNorm16 = 5,
    UInt8 = 6,
    SInt8 = 7,
    UInt16 = 8,
    SInt16 = 9,
    UInt32 = 10,
    SInt32 = 11,
}
