namespace Tallbrook.Framework.Tween;

/// <summary>How the samples of a curve are shared out among the stretches between its points.</summary>
public enum SampleDistributionMode
{
    /// <summary>Longer stretches get more.</summary>
    DistanceBased = 0,
    TreatEqual = 1,
}
