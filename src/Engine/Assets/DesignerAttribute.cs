namespace Tallbrook.Engine.Assets;

/// <summary>
/// Declares what data files may set: a field or property of any visibility, under its own name, or all public ones that
/// a class or struct declares. Nothing else can be written from a file.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct, Inherited = false)]
public sealed class DesignerAttribute : Attribute
{
    /// <summary>The smallest number that makes sense.</summary>
    public double Min { get; init; } = double.NegativeInfinity;

    /// <summary>The largest number that makes sense.</summary>
    public double Max { get; init; } = double.PositiveInfinity;
}
