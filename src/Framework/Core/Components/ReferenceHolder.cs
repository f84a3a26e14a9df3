using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Core;

/// <summary>Keeps assets in memory as long as its scene.</summary>
public sealed class ReferenceHolder : Component
{
    public EngineObject? Reference0 { get; set; }

    public EngineObject? Reference1 { get; set; }

    public EngineObject? Reference2 { get; set; }

    public EngineObject? Reference3 { get; set; }
}
