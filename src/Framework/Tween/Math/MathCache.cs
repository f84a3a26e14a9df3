namespace Tallbrook.Framework.Tween;

/// <summary>Values that <see cref="FMath"/> looks up.</summary>
internal static class MathCache
{
    /// <summary>The cosine of each whole degree.</summary>
    public static readonly float[] CosTable = [.. Enumerable.Range(0, 360).Select(i => MathF.Cos(i * (MathF.PI / 180f)))];
}
