using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>How the pixels of a mesh are coloured. All shaders share the engine's vertex program unless they bring one.</summary>
public sealed class Shader : EngineObject
{
    /// <param name="fragmentSource">GLSL 3.30 without the version line and the declarations that the engine prepends.</param>
    /// <param name="renderQueue">The order of materials within one place of the sorting order.</param>
    public Shader(string name, string fragmentSource, int renderQueue = 3000, string? vertexSource = null)
    {
        Name = name;
        FragmentSource = fragmentSource;
        RenderQueue = renderQueue;
        VertexSource = vertexSource;
    }

    public string FragmentSource { get; }

    public string? VertexSource { get; }

    public int RenderQueue { get; }

    /// <summary>Values that materials of this shader have until they set their own.</summary>
    public PropertyBlock Defaults { get; } = new();
}
