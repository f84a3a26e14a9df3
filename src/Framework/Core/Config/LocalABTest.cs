using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

/// <summary>A comparison of variants whose groups are drawn on the device.</summary>
public sealed class LocalABTest : DataAsset
{
    /// <summary>For whoever lists the tests of a build; the service runs all that it is given.</summary>
    [Designer]
    public bool IncludeInBuild { get; set; } = true;

    [Designer]
    public string TestName { get; set; } = "Test1";

    /// <summary>Players who first installed an older build don't take part.</summary>
    [Designer]
    public int MinInstallBuildAndroid { get; set; }

    /// <summary>The same for a build that runs there.</summary>
    [Designer]
    public int MinInstallBuildIOS { get; set; }

    /// <summary>For whoever lists the tests of a build; the service keeps to the order of its list.</summary>
    [Designer]
    public int ExecutionOrder { get; set; }

    [Designer]
    public List<LocalABVariant> Variants { get; set; } = [];

    public int MinInstallBuild => ApplicationUtility.IsIOS ? MinInstallBuildIOS : MinInstallBuildAndroid;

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
