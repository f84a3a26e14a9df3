namespace Tallbrook.Framework.Memory;

/// <summary>
/// Equality has a tolerance, the hash has none: a hash container finds only what was stored exactly. The order never
/// calls two numbers equal.
/// </summary>
public readonly struct FloatComparer : IEqualityComparer<float>, IComparer<float>
{
    private const float Tolerance = 0.001f;

    public bool Equals(float x, float y) => MathF.Abs(x - y) < Tolerance;

    public int GetHashCode(float obj) => obj.GetHashCode();

    public int Compare(float x, float y) => x - y > 0f ? 1 : -1;
}
