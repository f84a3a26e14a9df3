using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.View;

/// <summary>How the items of a template look.</summary>
[Designer]
public sealed class GraphicDefinition
{
    public GraphicType Type { get; set; }

    /// <summary>A sprite, a template or whatever else the type needs.</summary>
    public EngineObject? TargetAsset { get; set; }

    public FadeType FadeInType { get; set; } = FadeType.Scale;

    public float FadeInStart { get; set; } = 0.5f;

    public FadeType FadeOutType { get; set; }
}
