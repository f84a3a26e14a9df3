using System.Numerics;
using Tallbrook.ContentBuilder.Art;

namespace Tallbrook.ContentBuilder.Sdf;

/// <summary>
/// Turns a drawing into the distances from its outline: alpha falls from 1 deep inside over 0.5 at the outline to 0 far
/// outside, so that a shader can draw light of any width around the shape.
/// </summary>
internal static class ShapeField
{
    /// <summary>Softens the outline to the slope that <see cref="SDF_EdgePositionJob"/> expects.</summary>
    private const float BlurDeviation = 1.6f;

    private const int BlurSize = 5;

    private static readonly float[] s_blurMatrix = MakeBlurMatrix();
    private static readonly float[] s_horizontalKernel = [-0.125f, 0f, 0.125f, -0.25f, 0f, 0.25f, -0.125f, 0f, 0.125f];
    private static readonly float[] s_verticalKernel = [-0.125f, -0.25f, -0.125f, 0f, 0f, 0f, 0.125f, 0.25f, 0.125f];

    /// <param name="reach">Pixels from the outline to where the field ends.</param>
    public static Picture Of(Picture picture, float reach)
    {
        (int width, int height) = (picture.Width, picture.Height);
        int count = width * height;
        float[] values = new float[count];
        Run(new SDF_BlurJob([.. Enumerable.Range(0, count).Select(i => picture.Pixels[(4 * i) + 3] / 255f)], width, height, BlurSize, s_blurMatrix, values));

        Vector2[] gradients = new Vector2[count];
        Run(new SDF_SobelJob(values, s_verticalKernel, s_horizontalKernel, width, height, gradients));
        Vector2[] ridges = new Vector2[count];
        Run(new SDF_NonMaxSuppressJob(gradients, width, height, ridges));
        Vector3[] edges = new Vector3[count];
        Run(new SDF_EdgePositionJob([.. ridges.Select((ridge, i) => new Vector3(ridge, values[i]))], width, height, edges));

        Vector2[] ways = [.. edges.Select((edge, i) => edge.AsVector2() - new Vector2(i % width, i / width))];
        new SDF_8SSEDTJob(ways, width).Execute();
        float[] distances = new float[count];
        Run(new SDF_EuclideanPassJob(ways, distances));

        float fieldsPerDistance = new Vector2(width, height).Length() / (2f * reach);
        Picture field = new(width, height);
        field.Pixels.AsSpan().Fill(255);
        for (int i = 0; i < count; i++)
        {
            float distance = distances[i] * fieldsPerDistance;
            field.Pixels[(4 * i) + 3] = (byte)MathF.Round(Math.Clamp(0.5f + (values[i] > 0.5f ? distance : -distance), 0f, 1f) * 255f);
        }

        return field;

        void Run<T>(T job)
            where T : IPixelJob => Parallel.For(0, count, job.Execute);
    }

    private static float[] MakeBlurMatrix()
    {
        const int Side = (2 * BlurSize) + 1;
        float[] weights =
        [
            .. Enumerable.Range(0, Side * Side).Select(i =>
                MathF.Exp(-new Vector2((i % Side) - BlurSize, (i / Side) - BlurSize).LengthSquared() / (2f * BlurDeviation * BlurDeviation))),
        ];
        float sum = weights.Sum();
        return [.. weights.Select(w => w / sum)];
    }
}
