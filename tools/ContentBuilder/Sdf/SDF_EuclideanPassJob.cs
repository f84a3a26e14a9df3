using System.Numerics;

namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>Measures the ways that <see cref="SDF_8SSEDTJob"/> found.</summary>
internal readonly record struct SDF_EuclideanPassJob(Vector2[] Distances, float[] Result) : IPixelJob
{
    public void Execute(int index) => Result[index] = Distances[index].Length();
}
