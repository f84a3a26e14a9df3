using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

/// <summary>A comparison of variants whose groups are drawn on the device.</summary>
public sealed class LocalABTest : DataAsset
{
    [Designer]
    public string TestName { get; set; } = "Test1";

    /// <summary>Players who first installed an older build don't take part.</summary>
    [Designer]
    public int MinInstallBuildAndroid { get; set; }

    [Designer]
    public List<LocalABVariant> Variants { get; set; } = [];

    public int MinInstallBuild => MinInstallBuildAndroid;

    public LocalABVariant? GetVariant(string variantName) => Variants.Find(v => v.VariantName == variantName);

    /// <exception cref="InvalidOperationException">The variants don't all set the same keys.</exception>
    public void AssertValid()
    {
        if (Variants.Select(v => string.Concat(v.ConfigSet.Select(c => c.Key).Order(StringComparer.Ordinal))).Distinct().Count() != 1)
            throw new InvalidOperationException("Groups must have the same config variants in the same order");
    }

    /// <param name="share">From 0 to 1; where in the sum of all weights the choice falls.</param>
    internal LocalABVariant Draw(float share)
    {
        const float Tolerance = 0.00001f;
        float target = Variants.Sum(v => v.Weight) * share;
        float sum = 0f;
        return Variants.Find(v => target < (sum += v.Weight) + Tolerance) ?? Variants[^1];
    }
}
