/*
 * Covers the two layers that produce a renderer's material: collections of property overrides,
 * compared by content, and the factory that builds materials from a template, lends them out and
 * takes them back. A last test fixes what an unset property reads as when materials are mixed.
 * Errors and warnings are checked through the headless host's log.
 */
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Render;

namespace Tallbrook.Framework.Tests.Render;

public sealed class MaterialTests : IDisposable
{
    private const int First = ShaderProperty.AlphaMultiplier;
    private const int Second = ShaderProperty.Color;

    private readonly HeadlessHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void Collections_are_equal_by_content_in_any_order()
    {
        PropertyOverrideCollection a = Collect(new(First, 0.5f), new(Second, new Color(0.3f, 1f, 1f)));
        // First is added twice and the later value replaces the earlier, so 0.5 remains and b
        // matches a although the order differs.
        PropertyOverrideCollection b = Collect(new(Second, new Color(0.3f, 1f, 1f)), new(First, 3f), new(First, 0.5f));
        Assert.Equal(a, b);
        Assert.Equal(a.GetHashCode(), b.GetHashCode());

        b.Add(new PropertyOverride(First, 0.5004f));
        b.RenderQueue = 3000;
        Assert.NotEqual(a, b);
        // Taking the queue and the property out again must leave no trace: b then equals a
        // collection that never had them.
        b.RenderQueue = null;
        b.Remove(First);
        Assert.Equal(Collect(new PropertyOverride(Second, new Color(0.3f, 1f, 1f))), b);
        // Same hash, other colour.
        Assert.NotEqual(Collect(new PropertyOverride(Second, new Color(0.3f, 0f, 0f))), b);
    }

    [Fact]
    public void A_built_material_has_nothing_of_the_one_before()
    {
        Material template = new(Shaders.Sprite);
        template.Set(First, 0.5f);
        MaterialFactory factory = MaterialFactory.FromDefaultMaterial(template);
        Material built = factory.BuildMaterial<object?>(null, null, (builder, _) =>
        {
            builder.SetProperty(First, 1f);
            builder.SetProperty(Second, Color.Black);
            builder.SetRenderQueue(7);
        });
        Assert.Equal((1f, Color.Black, 7), (built.GetFloat(First), built.GetColor(Second), built.RenderQueue));

        // Passing a material in refills that same object. The builder's exception is caught and
        // logged: white, set before the throw, stays, while 0.5 comes back from the template and
        // the queue falls from 7 to -1.
        Assert.Same(built, factory.BuildMaterial<object?>(built, null, (builder, _) =>
        {
            builder.SetProperty(Second, Color.White);
            throw new InvalidOperationException();
        }));
        Assert.Equal((0.5f, Color.White, -1), (built.GetFloat(First), built.GetColor(Second), built.RenderQueue));
        Assert.Equal("MaterialBuilder: Failed to call 'builderMethod'.", Assert.Single(m_host.TakeErrors()).Message);
    }

    [Fact]
    public void A_factory_warns_when_it_lends_far_more_than_expected()
    {
        MaterialFactory factory = MaterialFactory.FromDefaultMaterial(new Material(Shaders.Sprite));
        Material first = Borrow();
        // Starts at 1 because the first loan already counts: 1 + 63 = 64 materials stay silent and
        // the next one warns.
        for (int i = 1; i < 64; i++)
            Borrow();
        Assert.Empty(m_host.Log);
        Borrow();
        Assert.Contains("constructed 65 materials. This is above the warning threshold of 64.", Assert.Single(m_host.Log).Message);

        // Releasing twice must not put the material into the pool twice, or the two loans below
        // would hand the same object to two users.
        factory.Release(first);
        factory.Release(first);
        factory.Release(new Material(Shaders.Sprite));
        Assert.Same(first, Borrow());
        Assert.NotSame(first, Borrow());

        Material Borrow() => factory.BuildMaterial<object?>(null, null, null);
    }

    [Fact]
    public void A_tint_that_was_never_set_reads_as_it_is_drawn()
    {
        Material red = new(Shaders.Sprite);
        red.Set(ShaderProperty.Color, new Color(1f, 0f, 0f, 1f));
        Material mixed = new(Shaders.Sprite);
        // An unset colour counts as white: halfway to red gives (1 + 1) / 2 = 1 and (1 + 0) / 2 =
        // 0.5. Were it read as zero, the mix would be dark and half transparent.
        mixed.Interpolate(new Material(Shaders.Sprite), red, 0.5f);
        Assert.Equal((new Color(1f, 0.5f, 0.5f, 1f), 1f), (mixed.GetColor(ShaderProperty.Color), mixed.GetFloat(ShaderProperty.AlphaMultiplier)));
    }

    private static PropertyOverrideCollection Collect(params ReadOnlySpan<PropertyOverride> overrides)
    {
        PropertyOverrideCollection collection = new();
        foreach (PropertyOverride setting in overrides)
            collection.Add(setting);
        return collection;
    }
}
