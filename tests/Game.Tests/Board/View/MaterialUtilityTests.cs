/*
 * Tests that MaterialUtility puts a shadow material in front of a renderer's own material in the
 * list, at most once, and takes it out again without touching the other.
 */
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;

namespace Tallbrook.Game.Tests.Board.View;

public sealed class MaterialUtilityTests
{
    [Fact]
    public void A_shadow_lies_below_the_renderers_own_material()
    {
        MeshRenderer renderer = new();
        Material own = new(Shaders.Sprite);
        Material shadow = new(Shaders.Sprite);
        Material other = new(Shaders.Sprite);
        renderer.Material = own;
        // With no shared ShadowMaterial the call without an argument adds nothing, and removing a
        // shadow that is absent changes nothing.
        MaterialUtility.ShadowMaterial = null;
        MaterialUtility.AddShadow(renderer);
        MaterialUtility.RemoveShadow(renderer, shadow);
        Assert.Equal([own], renderer.Materials);
        MaterialUtility.AddShadow(renderer, other);
        // This shadow replaces the other one, and adding it again leaves a single entry.
        MaterialUtility.AddShadow(renderer, shadow);
        MaterialUtility.AddShadow(renderer, shadow);
        Assert.Equal([shadow, own], renderer.Materials);
        MaterialUtility.RemoveShadow(renderer, shadow);
        Assert.Equal([own], renderer.Materials);
    }
}
