using Tallbrook.Engine.Assets;

namespace Tallbrook.Framework.Core;

/// <summary>Something that an <see cref="ActionAsset"/> does.</summary>
public abstract class ActionBehaviour : DataAsset
{
    [Designer]
    public bool Enabled { get; set; } = true;

    public abstract void Execute();
}
