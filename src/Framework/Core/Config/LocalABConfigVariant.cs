using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

/// <summary>A configuration value that a variant sets.</summary>
[Designer]
public sealed class LocalABConfigVariant
{
    public string Key { get; set; } = "";

    public string Value { get; set; } = "";
}
