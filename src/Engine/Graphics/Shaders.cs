using System.Reflection;

namespace Tallbrook.Engine.Graphics;

/// <summary>The engine's shaders. Their sources lie in the folder Shaders, each with its properties on top.</summary>
public static class Shaders
{
    private static readonly Dictionary<string, Shader> s_shaders = [];

    public static readonly Shader Sprite = Load("Sprite");
    public static readonly Shader Text = Load("Text");

    /// <exception cref="KeyNotFoundException">There is no shader of that name.</exception>
    public static Shader Get(string name) =>
        s_shaders.TryGetValue(name, out Shader? shader) ? shader : throw new KeyNotFoundException($"There is no shader \"{name}\".");

    private static Shader Load(string name, int renderQueue = Shader.DefaultRenderQueue)
    {
        using Stream stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"{name}.glsl")!;
        using StreamReader reader = new(stream);
        Shader shader = new(name, reader.ReadToEnd(), renderQueue);
        s_shaders.Add(name, shader);
        return shader;
    }
}
