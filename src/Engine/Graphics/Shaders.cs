using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Tallbrook.Engine.Graphics;

/// <summary>The engine's shaders. Their sources lie in the folder Shaders, each with its properties on top.</summary>
public static class Shaders
{
    private const int BeforeWhatIsMasked = Shader.DefaultRenderQueue - 10;

    private static readonly Dictionary<string, Shader> s_shaders = [];

    public static readonly Shader Sprite = Load("Sprite");

    /// <summary>
    /// For sprites that are tested against the stencil. At one place of the sorting order they come before the others, since
    /// a draw ends wherever the two kinds alternate.
    /// </summary>
    public static readonly Shader MaskedSprite = Add(new Shader("MaskedSprite", Sprite.FragmentSource, Shader.DefaultRenderQueue - 1));

    /// <summary>Draws nothing but the first of the eight mask channels, until its material says otherwise.</summary>
    public static readonly Shader SpriteMask = Load("SpriteMask", BeforeWhatIsMasked);

    public static readonly Shader AdditiveBrightness = Load("AdditiveBrightness");
    public static readonly Shader Shadow = Load("Shadow");
    public static readonly Shader Glow = Load("Glow");
    public static readonly Shader Trail = Load("Trail");
    public static readonly Shader Darkening = Load("Darkening");
    public static readonly Shader Iris = Load("Iris");
    public static readonly Shader Ring = Load("Ring");
    public static readonly Shader Shine = Load("Shine");
    public static readonly Shader Glisten = Load("Glisten");
    public static readonly Shader TwoLooks = Load("TwoLooks");
    public static readonly Shader Globe = Load("Globe");
    public static readonly Shader Text = Load("Text");

    static Shaders()
    {
        SpriteMask.Defaults.Set(ShaderProperty.ColorMask, 0f);
        SpriteMask.Defaults.Set(ShaderProperty.StencilReference, 255f);
        SpriteMask.Defaults.Set(ShaderProperty.StencilWriteMask, 1f);
        SpriteMask.Defaults.Set(ShaderProperty.StencilPass, (float)StencilOperation.Replace);
    }

    public static IReadOnlyCollection<Shader> All => s_shaders.Values;

    /// <exception cref="KeyNotFoundException">There is no shader of that name.</exception>
    public static Shader Get(string name) =>
        TryGet(name, out Shader? shader) ? shader : throw new KeyNotFoundException($"There is no shader \"{name}\".");

    public static bool TryGet(string name, [NotNullWhen(true)] out Shader? shader) => s_shaders.TryGetValue(name, out shader);

    private static Shader Load(string name, int renderQueue = Shader.DefaultRenderQueue)
    {
        using Stream stream = Assembly.GetExecutingAssembly().GetManifestResourceStream($"{name}.glsl")!;
        using StreamReader reader = new(stream);
        return Add(new Shader(name, reader.ReadToEnd(), renderQueue));
    }

    private static Shader Add(Shader shader)
    {
        s_shaders.Add(shader.Name, shader);
        return shader;
    }
}
