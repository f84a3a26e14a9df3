using System.Globalization;
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>What the popups around a level have in common.</summary>
internal static class LevelPopupParts
{
    public static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Adds a well with the otter on its left.</summary>
    /// <returns>The lit place beside him.</returns>
    public static Transform AddScene(Transform body, string otter)
    {
        RectTransform well = body.AddWell(new Vector2(PopupKit.InnerWidth, 520f));
        RectTransform light = well.AddArea("Light", new Padding(8f, 8f, 8f, 8f));
        light.SceneObject.AddComponent<RectMask>();
        Vector2 place = new(190f, 10f);
        light.AddRays(1000f, place);
        well.AddIcon(otter, 470f, new Vector2(-205f, -8f));
        return well.AddRect("Subject", place, Vector2.Zero);
    }

    /// <summary>Lets the player see what he can spend.</summary>
    public static void AddGold(PopupKit kit) => kit.Canvas.Transform.AddPill("ui/coin", "Int_Gold").Rect.Pin(Alignment.TopLeft, 195f, -84f);

    /// <summary>Shows the sprite as large as it can be in a square.</summary>
    public static void Fit(UiImage image, Sprite? sprite, float size)
    {
        image.Sprite = sprite;
        if (sprite is not null)
            image.RectTransform.SetSize(sprite.Size * size / Math.Max(sprite.Size.X, sprite.Size.Y));
    }
}
