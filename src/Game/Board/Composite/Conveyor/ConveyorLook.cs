/*
 * Supplies a belt's pooled templates and its two materials, which work as a pair: the mask writes
 * one stencil bit, and a case drawn with the maskable material shows only where that same bit is
 * set.
 */
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Composite;

/// <summary>What belts and their cases are drawn with.</summary>
internal static class ConveyorLook
{
    public const MaskChannel Channel = MaskChannel._2;

    [BoardPool(capacity: 24)]
    public static readonly PoolTemplate Suitcase = PuppetRig.Pooled("suitcase", static helper =>
    {
        helper.PoolObject!.CustomReferences = [helper.Renderer];
        helper.PoolObject.Rented.Add(helper.ResetAnimator);
    });

    [BoardPool(capacity: 24)]
    public static readonly PoolTemplate CaseHolder = TrayGroup.Holder("case_holder", "board/conveyor/holder");

    /// <summary>
    /// Channel n becomes the stencil bit 1 &lt;&lt; n. Both materials derive it from Channel, which
    /// the belt's mask renderers also use, so changing Channel moves them together.
    /// </summary>
    private const float Bit = 1 << (int)Channel;

    public static Material CreateMask()
    {
        Material material = new(Shaders.SpriteMask, "Conveyor mask");
        material.Set(ShaderProperty.StencilWriteMask, Bit);
        return material;
    }

    public static Material CreateMaskable()
    {
        Material material = new(Shaders.MaskedSprite, "Conveyor case");
        material.Set(ShaderProperty.StencilReference, Bit);
        // Only this bit is compared, so bits that other masks leave in the stencil can't hide a
        // case.
        material.Set(ShaderProperty.StencilReadMask, Bit);
        material.Set(ShaderProperty.StencilComparison, (float)StencilComparison.Equal);
        return material;
    }
}
