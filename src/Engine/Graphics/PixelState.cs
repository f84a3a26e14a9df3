/*
 * Bundles blending, colour mask and stencil settings into one value that compares by content;
 * MaterialState starts from Default and replaces single settings.
 */
namespace Tallbrook.Engine.Graphics;

/// <summary>How drawn pixels meet the picture and its eight stencil bits.</summary>
public readonly record struct PixelState(
    BlendFactor Source,
    BlendFactor Destination,
    byte ColorMask,
    byte StencilReference,
    byte StencilReadMask,
    byte StencilWriteMask,
    StencilComparison StencilComparison,
    StencilOperation StencilPass,
    StencilOperation StencilFail)
{
    public const byte AllColors = 15;

    /// <summary>Alpha blending without a stencil.</summary>
    public static readonly PixelState Default = new(
        BlendFactor.SourceAlpha, BlendFactor.OneMinusSourceAlpha, AllColors, 0, 0, 0, StencilComparison.Always, StencilOperation.Keep, StencilOperation.Keep);

    public bool UsesStencil => StencilComparison != StencilComparison.Always || WritesStencil;

    /// <summary>
    /// A zero mask lets no bit change, and Keep for both outcomes changes nothing either. Default
    /// therefore neither writes nor uses the stencil.
    /// </summary>
    public bool WritesStencil =>
        StencilWriteMask != 0 && (StencilPass != StencilOperation.Keep || StencilFail != StencilOperation.Keep);
}
