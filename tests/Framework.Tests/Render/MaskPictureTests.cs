/*
 * Draws a mask sprite and a second sprite into a small picture and reads one pixel from each half
 * to see what the mask let through. Add places the sprites, TakePicture renders them, and NameAt
 * turns the pixels into words that the theory's rows compare.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Framework.Tests.Render;

public sealed class MaskPictureTests : IDisposable
{
    private static readonly Color s_green = new(0f, 1f, 0f);
    private static readonly Color s_red = new(1f, 0f, 0f);
    /// <summary>
    /// 4 x 4 pixels of four bytes make the 64 bytes, all opaque white, so the renderer's colour
    /// alone tints the sprite.
    /// </summary>
    private static readonly Texture s_texture = new("white", 4, 4, [.. Enumerable.Repeat((byte)255, 64)]);

    private readonly PictureHost m_host = new(64, 16);

    public void Dispose() => m_host.Dispose();

    [Theory]
    [InlineData(MaskMode.MaskOnly, MaskMode.VisibleInsideMask, MaskChannel._3, "black red")]
    [InlineData(MaskMode.MaskOnly, MaskMode.VisibleOutsideMask, MaskChannel._3, "red black")]
    [InlineData(MaskMode.Mask, MaskMode.VisibleOutsideMask, MaskChannel._3, "red white")]
    [InlineData(MaskMode.MaskOnly, MaskMode.VisibleInsideMask, MaskChannel._4, "black black")]
    [InlineData(MaskMode.None, MaskMode.None, MaskChannel._3, "red red")]
    public void Masks_cut_the_sprites_of_their_channel(MaskMode mask, MaskMode masked, MaskChannel channel, string picture)
    {
        // The mask covers the right half.
        Add(s_green, 16f, 32f).SetMaskMode(mask, MaskChannel._3);
        // Spans the whole picture, from -32 to 32, so both sample points at -16 and 16 lie on it
        // and black there means it was cut away.
        Add(s_red, 0f, 64f).SetMaskMode(masked, channel);
        m_host.TakePicture();
        Assert.Equal(picture, $"{NameAt(-16f)} {NameAt(16f)}");
    }

    private static SpriteMeshRenderer Add(Color color, float x, float width)
    {
        SceneObject node = new("sprite");
        node.Transform.Position = new Vector3(x, 0f, 0f);
        node.Transform.LocalScale = new Vector3(width, 16f, 1f);
        return node.AddComponent<SpriteMeshRenderer>(r =>
        {
            // Four pixels at 4 pixels per unit make a sprite one unit wide, so the local scale is
            // its size in units.
            r.Sprite = new Sprite("white", s_texture, new Rect(0f, 0f, 4f, 4f), 4f);
            r.Color = color;
        });
    }

    private string NameAt(float x) => m_host.ColorAt(x, 0f) switch
    {
        (1f, 0f, 0f, _) => "red",
        (1f, 1f, 1f, _) => "white",
        (0f, 0f, 0f, _) => "black",
        var other => other.ToString(),
    };
}
