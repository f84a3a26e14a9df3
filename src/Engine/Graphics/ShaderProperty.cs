using System.Numerics;

namespace Tallbrook.Engine.Graphics;

/// <summary>Numbers the names of material properties, so that they are looked up by number.</summary>
public static class ShaderProperty
{
    /// <summary>The texture that a mesh is coloured with.</summary>
    public const int MainTexture = 0;

    // Tints multiply the vertex colours; renderers that differ only in them are still drawn together.
    public const int Color = 1;
    public const int BaseColor = 2;
    public const int AlphaMultiplier = 3;

    /// <summary>A <see cref="BlendFactor"/>.</summary>
    public const int BlendSource = 4;

    /// <inheritdoc cref="BlendSource"/>
    public const int BlendDestination = 5;

    /// <summary>Bits for alpha 1, blue 2, green 4 and red 8.</summary>
    public const int ColorMask = 6;

    public const int StencilReference = 7;
    public const int StencilReadMask = 8;
    public const int StencilWriteMask = 9;

    /// <summary>A <see cref="StencilComparison"/>.</summary>
    public const int StencilComparison = 10;

    /// <summary>A <see cref="StencilOperation"/> for pixels that pass the comparison.</summary>
    public const int StencilPass = 11;

    /// <summary>A <see cref="StencilOperation"/> for pixels that fail the comparison.</summary>
    public const int StencilFail = 12;

    /// <summary>1 applies the additional transform to the vertices before that of the object.</summary>
    public const int HasAdditionalTransform = 13;

    /// <summary>The first of four rows of a matrix that, like all others, takes row vectors.</summary>
    public const int AdditionalTransform0 = 14;

    /// <summary>Moves the vertices in the world, after the object's transform.</summary>
    public const int ShadowOffset = 18;

    // In the order of the constants above.
    private static readonly List<string> s_names =
    [
        "_MainTex", "_Color", "_BaseColor", "_AlphaMultiplier", "_BlendSrc", "_BlendDst", "_ColorMask",
        "_StencilRef", "_StencilReadMask", "_StencilWriteMask", "_StencilComp", "_StencilPass", "_StencilFail",
        "_HasAdditionalTransform", "_AdditionalTransform0", "_AdditionalTransform1", "_AdditionalTransform2", "_AdditionalTransform3",
        "_ShadowOffset",
    ];

    private static readonly Dictionary<string, int> s_ids = s_names.Select((name, id) => (name, id)).ToDictionary();

    /// <summary>The same number for the same name for the whole run; never stored.</summary>
    public static int Id(string name)
    {
        if (!s_ids.TryGetValue(name, out int id))
        {
            id = s_names.Count;
            s_names.Add(name);
            s_ids.Add(name, id);
        }

        return id;
    }

    public static string NameOf(int id) => s_names[id];

    /// <summary>What is drawn with while neither material nor shader has a value.</summary>
    internal static Vector4 UnsetValue(int id) => id switch
    {
        Color or BaseColor => Vector4.One,
        AlphaMultiplier => Vector4.UnitX,
        _ => Vector4.Zero,
    };
}
