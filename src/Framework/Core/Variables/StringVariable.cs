using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

public sealed class StringVariable() : Variable<string>("")
{
    /// <summary>What developers can choose from.</summary>
    [Designer]
    public string[] Options { get; set; } = [];

    protected override bool ValueEquals(string other) => other == OwnValue;
}
