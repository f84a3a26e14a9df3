/*
 * Resolves the names of the sprite shaders and of their properties once, so that other code can
 * work with shader objects and integer ids. MaterialFactory builds its three shared default
 * materials from the shaders, and the ids are what MaterialBuilder and PropertyOverride take to
 * address a value. The static fields are initialised together, in the order in which they are
 * written, so a lookup that throws makes them all unusable.
 */
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Framework.Render;

/// <summary>The shaders that sprites are drawn with unless a template material says otherwise, and their properties.</summary>
public static class MaterialConstants
{
    /// <summary>
    /// The names are the lookup keys for the shader fields below and must match the names under
    /// which the shaders are registered.
    /// </summary>
    internal const string Unlit = "Norbel/2D/Unlit";
    internal const string UnlitMask = "Norbel/2D/Unlit-Mask";
    internal const string UnlitMaskable = "Norbel/2D/Unlit-Maskable";

    public static readonly Shader Norbel2DUnlitShader = RuntimeShaderDatabase.GetShader(Unlit);

    /// <summary>Writes the stencil where the sprite isn't clear.</summary>
    public static readonly Shader Norbel2DUnlitMaskShader = RuntimeShaderDatabase.GetShader(UnlitMask);

    /// <summary>Is tested against the stencil.</summary>
    public static readonly Shader Norbel2DUnlitMaskableShader = RuntimeShaderDatabase.GetShader(UnlitMaskable);

    /// <summary>
    /// Each string has to match the property's name in the shader to the letter. The ids are read
    /// at run time, so they should not be stored in saved data.
    /// </summary>
    public static readonly int IdMainTex = ShaderProperty.Id("_MainTex");
    public static readonly int IdBaseMap = ShaderProperty.Id("_BaseMap");
    public static readonly int IdColor = ShaderProperty.Id("_Color");
    public static readonly int IdUVRect = ShaderProperty.Id("_UVRect");
    public static readonly int IdLerpColor = ShaderProperty.Id("_LerpColor");
    public static readonly int IdLerpAmount = ShaderProperty.Id("_LerpAmount");
    public static readonly int IdBlendSrc = ShaderProperty.Id("_BlendSrc");
    public static readonly int IdBlendDst = ShaderProperty.Id("_BlendDst");
    public static readonly int IdColorMask = ShaderProperty.Id("_ColorMask");
    public static readonly int IdStencilRef = ShaderProperty.Id("_StencilRef");
    public static readonly int IdStencilReadMask = ShaderProperty.Id("_StencilReadMask");
    public static readonly int IdStencilWriteMask = ShaderProperty.Id("_StencilWriteMask");
    public static readonly int IdStencilComp = ShaderProperty.Id("_StencilComp");
    public static readonly int IdStencilPass = ShaderProperty.Id("_StencilPass");
    public static readonly int IdStencilFail = ShaderProperty.Id("_StencilFail");
    public static readonly int IdHasAdditionalTransform = ShaderProperty.Id("_HasAdditionalTransform");
    /// <summary>
    /// A matrix override writes its rows to the id it is given and the three ids after it. Passing
    /// this one therefore reaches the next three properties only if their ids follow without a gap.
    /// </summary>
    public static readonly int IdAdditionalTransform0 = ShaderProperty.Id("_AdditionalTransform0");
    public static readonly int IdAdditionalTransform1 = ShaderProperty.Id("_AdditionalTransform1");
    public static readonly int IdAdditionalTransform2 = ShaderProperty.Id("_AdditionalTransform2");
    public static readonly int IdAdditionalTransform3 = ShaderProperty.Id("_AdditionalTransform3");
}
