using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Render;

/// <summary>Shaders that belong together, with the layouts in which they are drawn.</summary>
public sealed record MetalPipelineGroup(string Name, IReadOnlyList<Shader> Shaders, IReadOnlyList<VertexLayout> VertexLayouts)
{
    public void WarmUp()
    {
        foreach (Shader shader in Shaders)
            WarmUp(shader);
    }

    /// <summary>The engine feeds every layout to the same program, so one draw serves them all.</summary>
    public void WarmUp(Shader shader)
    {
        if (VertexLayouts.Count > 0)
            EngineHost.Current.Display.WarmUp(shader);
    }
}

/// <summary>Has the driver prepare whole groups, whether or not the game was seen to draw with them.</summary>
public sealed class MetalBrutePipelineWarmUp : Component
{
    public List<MetalPipelineGroup> Groups { get; } = [];

    public void WarmUp()
    {
        foreach (MetalPipelineGroup group in Groups)
            group.WarmUp();
    }
}
