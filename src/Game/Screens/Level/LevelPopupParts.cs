using System.Globalization;
using Tallbrook.Economy;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Text;
using Tallbrook.Engine.Ui;
using Tallbrook.Ui;

namespace Tallbrook.Screens;

/// <summary>What the popups around a level have in common.</summary>
internal static class LevelPopupParts
{
    public static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>Lets the player see what he can spend.</summary>
    public static void AddGold(PopupKit kit) =>
        kit.Canvas.Transform.AddPill("ui/coin", UserInventory.Default.GoldVariable).Rect.Pin(Alignment.TopLeft, 195f, -84f);

    /// <summary>Shows the sprite as large as it can be in a square.</summary>
    public static void Fit(UiImage image, Sprite? sprite, float size)
    {
        image.Sprite = sprite;
        if (sprite is not null)
            image.RectTransform.SetSize(sprite.Size * size / Math.Max(sprite.Size.X, sprite.Size.Y));
    }
}
