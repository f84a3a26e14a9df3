using Tallbrook.Board.Model.Components;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Board.Composite;

/// <summary>Items of many cells that one system runs as a whole. All kinds are announced as this class.</summary>
public class CompositeI : TemplateComponent<CompositeI>
{
    /// <summary>For the kinds that have no class of their own.</summary>
    [Designer]
    private CompositeIType m_type;

    public virtual CompositeIType Type => m_type;
}
