namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>Blends every value with its neighbours.</summary>
/// <param name="BlurSize">How many neighbours count in each direction.</param>
/// <param name="BlurMatrix">Their weights, row by row. What would lie outside is left out.</param>
internal readonly record struct SDF_BlurJob(float[] Values, int Width, int Height, int BlurSize, float[] BlurMatrix, float[] Result) : IPixelJob
{
    public void Execute(int index)
    {
        (int y, int x) = Math.DivRem(index, Width);
        float sum = 0f;
        for (int i = Math.Max(-BlurSize, -y); i <= Math.Min(BlurSize, Height - 1 - y); i++)
        {
            for (int j = Math.Max(-BlurSize, -x); j <= Math.Min(BlurSize, Width - 1 - x); j++)
                sum += Values[index + j + (i * Width)] * BlurMatrix[j + BlurSize + ((i + BlurSize) * ((2 * BlurSize) + 1))];
        }

        Result[index] = sum;
    }
}
