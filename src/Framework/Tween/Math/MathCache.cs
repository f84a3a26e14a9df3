namespace Tallbrook.Framework.Tween;

/// <summary>Values that <see cref="FMath"/> looks up.</summary>
internal static class MathCache
{
    /// <summary>The cosine of each whole degree.</summary>
    public static readonly float[] CosTable = [.. Enumerable.Range(0, 360).Select(i => MathF.Cos(i * (MathF.PI / 180f)))];

    /// <summary>The root of each whole number up to 100.</summary>
    public static readonly float[] SqrtTable = [.. Enumerable.Range(0, 101).Select(i => (float)Math.Sqrt(i))];
}
