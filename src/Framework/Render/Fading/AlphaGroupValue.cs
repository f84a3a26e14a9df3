namespace Tallbrook.Framework.Render;

/// <summary>What one group does to an element.</summary>
internal readonly record struct AlphaGroupValue(AlphaGroup Group, float Alpha);
