using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>The shaders by the names under which materials of the game ask for them.</summary>
public static class RuntimeShaderDatabase
{
    private static readonly Dictionary<string, Shader> s_shaders = new(64)
    {
        [MaterialConstants.Unlit] = Shaders.Sprite,
        [MaterialConstants.UnlitMask] = Shaders.SpriteMask,
        [MaterialConstants.UnlitMaskable] = Shaders.MaskedSprite,
    };

    /// <summary>The first shader of a name stays.</summary>
    public static void AddShader(string name, Shader shader) => s_shaders.TryAdd(name, shader);

    /// <exception cref="KeyNotFoundException">There is no shader of that name.</exception>
    public static Shader GetShader(string name) =>
        s_shaders.TryGetValue(name, out Shader? shader) ? shader : throw new KeyNotFoundException($"Shader {name} not found in database.");
}
