using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>The shaders that sprites are drawn with unless a template material says otherwise.</summary>
public static class MaterialConstants
{
    internal const string Unlit = "Norbel/2D/Unlit";
    internal const string UnlitMask = "Norbel/2D/Unlit-Mask";
    internal const string UnlitMaskable = "Norbel/2D/Unlit-Maskable";

    public static readonly Shader Norbel2DUnlitShader = RuntimeShaderDatabase.GetShader(Unlit);

    /// <summary>Writes the stencil where the sprite isn't clear.</summary>
    public static readonly Shader Norbel2DUnlitMaskShader = RuntimeShaderDatabase.GetShader(UnlitMask);

    /// <summary>Is tested against the stencil.</summary>
    public static readonly Shader Norbel2DUnlitMaskableShader = RuntimeShaderDatabase.GetShader(UnlitMaskable);
}
