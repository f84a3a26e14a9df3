using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Composite;

/// <summary>Items of many cells that one system runs as a whole. All kinds are announced as this class.</summary>
public class CompositeI : TemplateComponent<CompositeI>
{
    /// <summary>For the kinds that have no class of their own.</summary>
    [Designer]
    public virtual CompositeIType Type { get; protected set; }
}
