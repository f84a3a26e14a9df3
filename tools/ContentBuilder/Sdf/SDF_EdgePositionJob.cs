using System.Numerics;

namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>
/// Looks for the point of the outline, where the value is 0.5, that lies up or down the slope of a cell. The values should
/// rise by about a quarter for each pixel there.
/// </summary>
/// <param name="Source">Gradient and value of every cell.</param>
/// <param name="Destination">The point, far away for cells without a slope, and the value of the cell.</param>
internal readonly record struct SDF_EdgePositionJob(Vector3[] Source, int Width, int Height, Vector3[] Destination) : IPixelJob
{
    public const float Nowhere = 100000f;

    private const int Steps = 4;
    private const float PixelsPerValue = 4f;
    private const float FlatSquared = 0.00005f;

    public void Execute(int index)
    {
        (int y, int x) = Math.DivRem(index, Width);
        Vector2 position = new(x, y);
        for (int i = 0; i < Steps; i++)
        {
            Vector3 sample = GetValueBilinear(position);
            Vector2 gradient = sample.AsVector2();
            if (gradient.LengthSquared() < FlatSquared)
            {
                Destination[index] = new Vector3(Nowhere, Nowhere, sample.Z);
                return;
            }

            position += Vector2.Normalize(gradient) * ((0.5f - sample.Z) * PixelsPerValue);
        }

        Destination[index] = new Vector3(position, Source[index].Z);
    }

    /// <summary>Beyond an edge the picture begins again.</summary>
    private Vector3 GetValueBilinear(Vector2 position)
    {
        (int x, int y) = ((int)MathF.Floor(position.X), (int)MathF.Floor(position.Y));
        Vector2 share = position - new Vector2(x, y);
        return Vector3.Lerp(
            Vector3.Lerp(At(x, y), At(x + 1, y), share.X),
            Vector3.Lerp(At(x, y + 1), At(x + 1, y + 1), share.X),
            share.Y);
    }

    private Vector3 At(int x, int y) => Source[Wrap(x, Width) + (Wrap(y, Height) * Width)];

    private static int Wrap(int i, int size) => ((i % size) + size) % size;
}
