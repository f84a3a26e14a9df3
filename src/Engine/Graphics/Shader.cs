using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>
/// How the pixels of a mesh are coloured. The uniforms that the source declares are the shader's properties, and their
/// initial values the defaults of its materials.
/// </summary>
public sealed partial class Shader : EngineObject
{
    /// <summary>The order of ordinary materials within one place of the sorting order.</summary>
    public const int DefaultRenderQueue = 3000;

    /// <param name="fragmentSource">GLSL 3.30 without the version line and the declarations that the engine prepends.</param>
    /// <param name="renderQueue">The order of materials within one place of the sorting order.</param>
    public Shader(string name, string fragmentSource, int renderQueue = DefaultRenderQueue)
    {
        Name = name;
        FragmentSource = fragmentSource;
        RenderQueue = renderQueue;
        List<int> values = [];
        List<int> textures = [];
        foreach (Match uniform in UniformDeclaration().Matches(fragmentSource))
        {
            int id = ShaderProperty.Id(uniform.Groups["name"].Value);
            if (uniform.Groups["type"].Value == "sampler2D")
            {
                textures.Add(id);
                continue;
            }

            values.Add(id);
            if (uniform.Groups["value"].Success)
                Defaults.Set(id, ParseNumbers(uniform.Groups["value"].Value));
        }

        ValueIds = [.. values];
        TextureIds = [.. textures];
        BlockState = new MaterialState(this);
    }

    public string FragmentSource { get; }

    public int RenderQueue { get; }

    /// <summary>Values that materials of this shader have until they set their own.</summary>
    public PropertyBlock Defaults { get; } = new();

    /// <summary>The properties that the device sets as numbers.</summary>
    internal int[] ValueIds { get; }

    /// <summary>The textures besides the main one.</summary>
    internal int[] TextureIds { get; }

    /// <summary>Scratch for a material under the values of one renderer.</summary>
    internal MaterialState BlockState { get; }

    /// <summary>The compiled program, kept by the device that compiled it.</summary>
    internal IDisposable? DeviceCopy { get; set; }

    private protected override void Dismantle()
    {
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }

    private static Vector4 ParseNumbers(string text)
    {
        Vector4 value = default;
        int count = 0;
        foreach (Match number in Number().Matches(text))
            value[count++] = float.Parse(number.ValueSpan, CultureInfo.InvariantCulture);
        return value;
    }

    [GeneratedRegex(@"^uniform (?<type>float|vec2|vec3|vec4|sampler2D) (?<name>\w+)( = (vec\d\()?(?<value>[-\d., ]+)\)?)?;", RegexOptions.Multiline)]
    private static partial Regex UniformDeclaration();

    [GeneratedRegex(@"-?[\d.]+")]
    private static partial Regex Number();
}
