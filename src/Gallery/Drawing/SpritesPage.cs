/*
 * Lays out sprites that show blend modes, mask modes, glows and sliced borders, in rows from top
 * to bottom. Build adds the camera, the label canvas and a large background, then fills the rows.
 * Add makes a sprite scaled by its longer side and returns the renderer, on which the callers set
 * what their row is about. AddMasked pairs two such sprites, and AddSlice replaces the scale with
 * a size of its own.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>A sprite in every blend and mask mode, items that glow, and a sprite with borders in several sizes.</summary>
internal static class SpritesPage
{
    private const float ViewWidth = 10f;

    private static readonly string[] s_items = ["heart_red", "drop_blue", "leaf_green", "star_yellow", "flower_pink"];

    [GalleryPage("sprites")]
    public static void Build()
    {
        ViewCamera.Add(ViewWidth).Background = UiParts.NightBlue;
        Transform canvas = UiParts.AddCanvas("Names", ViewCamera.Main).Transform;

        // Something bright and dark to blend with.
        Add("backgrounds/market_square", 0f, 0f, 22.5f).Color = new Color(0.8f, 0.8f, 0.8f);
        // The enum's number is the column: 0 to 3 stand at x = -3.6, -1.2, 1.2 and 3.6.
        foreach (BlendType blend in Enum.GetValues<BlendType>())
        {
            // The last two need pictures without half-clear edges.
            float x = -3.6f + (2.4f * (int)blend);
            Add(blend <= BlendType.Additive ? "board/star_yellow" : "board/cell", x, 6.4f, 1.9f).BlendType = blend;
            AddLabel(canvas, blend.ToString(), x, 4.8f);
        }

        MaskMode[] masks = Enum.GetValues<MaskMode>();
        // The index is both the column and the mask channel, which keeps each star and picture on
        // a channel apart from their neighbours'. The cast does not check that MaskChannel has a
        // value for each mode.
        for (int i = 0; i < masks.Length; i++)
        {
            float x = -3.95f + (1.95f * i);
            AddMasked(masks[i], (MaskChannel)i, x, 2.5f);
            AddLabel(canvas, masks[i].ToString().Replace("Visible", ""), x, 1.1f);
        }

        Material glow = new(Shaders.Glow);
        for (int i = 0; i < s_items.Length; i++)
        {
            float x = -3.9f + (1.95f * i);
            // The glow is half as large again as its item, 1.95 against 1.3, so it shows around
            // the edges.
            Add($"board/{s_items[i]}_glow", x, -1f, 1.95f).TemplateMaterial = glow;
            Add($"board/{s_items[i]}", x, -1f, 1.3f);
        }

        AddSlice(-4f, -5f, 1f, 4.6f);
        AddSlice(-2.4f, -5f, 1.2f, 1.2f);
        AddSlice(-2.4f, -6.6f, 0.5f, 0.5f);
        AddSlice(1.7f, -5f, 5.4f, 4.6f);
    }

    /// <summary>The sprite is a mask for a picture, or is masked by a star.</summary>
    private static void AddMasked(MaskMode mode, MaskChannel channel, float x, float y)
    {
        bool isMask = mode is MaskMode.Mask or MaskMode.MaskOnly;
        SpriteMeshRenderer star = Add("board/star_yellow", x, y, 1.6f);
        SpriteMeshRenderer picture = Add("ui/button_blue", x + 0.2f, y - 0.2f, 1.3f);
        // One of the two has to be the mask. For Mask and MaskOnly the star takes the mode and the
        // picture shows inside it; for None both stay unmasked; for the other modes the star is a
        // MaskOnly mask and the picture takes the mode.
        star.SetMaskMode(isMask || mode == MaskMode.None ? mode : MaskMode.MaskOnly, channel);
        picture.SetMaskMode(isMask ? MaskMode.VisibleInsideMask : mode, channel);
    }

    private static void AddSlice(float x, float y, float width, float height)
    {
        SpriteMeshRenderer renderer = Add("ui/panel", x, y, 1f);
        // Undoes the scale from Add, which would stretch the borders too. Width and height then
        // come from Size alone.
        renderer.Transform.LocalScale = Vector3.One;
        renderer.DrawMode = SpriteDrawMode.Sliced;
        renderer.Size = new Vector2(width, height);
    }

    private static SpriteMeshRenderer Add(string sprite, float x, float y, float size)
    {
        SceneObject node = new(sprite);
        node.Transform.LocalPosition = new Vector3(x, y, 0f);
        SpriteMeshRenderer renderer = node.AddComponent<SpriteMeshRenderer>(r => r.Sprite = EngineHost.Current.Assets.Get<Sprite>(sprite));
        // Reads the sprite set in the callback above, so it must come after it. A sprite 2 units
        // wide and 1 high with size 1.6 gets the scale 0.8 and shows as 1.6 by 0.8.
        node.Transform.LocalScale = new Vector3(new Vector2(size * renderer.Sprite!.GetWorldSizeLargerDimensionReciprocal()), 1f);
        return renderer;
    }

    private static void AddLabel(Transform canvas, string text, float x, float y) =>
        canvas.AddText(text, new Vector2(x, y) * Canvas.ReferenceWidth / ViewWidth, 30f, UiParts.OnBlue);
}
