/*
 * Builds the pieces of a loading screen on a canvas or foot that the caller gives. Logo and foot
 * hang on anchors at a share of the parent's height, so they keep their relative places in views
 * of different heights.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Ui;

/// <summary>What the splash and the loading screens are made of.</summary>
internal static class LoadingParts
{
    /// <summary>As high as the tallest view; others see its middle.</summary>
    private static readonly Vector2 s_pictureSize = new(Canvas.ReferenceWidth + 2f, 2504f);

    public static UiImage AddPicture(Transform canvas, string sprite, Material? material = null)
    {
        SceneObject node = canvas.AddRect("Picture", Vector2.Zero, s_pictureSize).SceneObject;
        UiImage image = node.AddComponent<UiImage>(i => i.Material = material ?? i.Material);
        // The sprite isn't set here: the backdrop requests it when enabled and releases it when
        // disabled, so a picture that is switched off holds none.
        node.AddComponent<LateBackdrop>(b => (b.Image, b.Sprite) = (image, sprite));
        return image;
    }

    public static RectTransform AddLogo(Transform canvas)
    {
        RectTransform logo = canvas.AddImage("logo/tallbrook", Vector2.Zero, new Vector2(960f, 388f)).RectTransform;
        // With both anchors on one point the size stays fixed and only the place follows the
        // parent: at a height of 2000 the point is 1560 from the bottom.
        logo.AnchorMin = logo.AnchorMax = new Vector2(0.5f, 0.78f);
        return logo;
    }

    /// <summary>The place of the text, above which the otter stands.</summary>
    public static RectTransform AddFoot(Transform canvas, string otter = "ui/otter_neutral")
    {
        RectTransform foot = canvas.AddRect("Foot", Vector2.Zero, Vector2.Zero);
        foot.AnchorMin = foot.AnchorMax = new Vector2(0.5f, 0.06f);
        foot.AddIcon(otter, 760f, new Vector2(0f, 490f));
        return foot;
    }

    public static LoadingScreenDumen AddWheel(Transform foot)
    {
        Transform wheel = foot.AddImage("logo/wheel", new Vector2(-310f, 0f), new Vector2(150f)).Transform;
        return wheel.SceneObject.AddComponent<LoadingScreenDumen>(w => w.Transforms = [wheel]);
    }
}
