/*
 * Sets out sample lines from top to bottom: rising sizes, then one size in each material, then
 * rich text tags and special characters. The local Add keeps the running height, so lines may be
 * inserted or reordered without new positions.
 */
using System.Numerics;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Text;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>Text in the sizes that screens use, with each outline, and what tags do to it.</summary>
internal static class TextPage
{
    [GalleryPage("text")]
    public static void Build()
    {
        ViewCamera.Add(10f).Background = UiParts.Cream;
        Transform canvas = UiParts.AddCanvas("Text", ViewCamera.Main).Transform;
        float y = 720f;
        foreach (float size in (ReadOnlySpan<float>)[28f, 36f, 48f, 64f, 96f, 128f])
            Add($"{size} Tallbrook 23", size, UiParts.OnCream);
        foreach (Material look in (ReadOnlySpan<Material>)[WorldText.DefaultMaterial, UiParts.OnBlue, UiParts.OnGreen, UiParts.OnRed, UiParts.OnCream])
            Add("Well done! 1,250", 80f, look);
        Add("<color=#ffd02b>Colour</color>, <size=150%>size</size>, <cspace=12px>space</cspace>", 56f, UiParts.OnBlue);
        // Accents, currency signs and symbols show whether the font can draw more than plain
        // letters.
        Add("Žluťoučký kůň — 9,99 € £ ¥ ∞ × ✓ ← →", 48f, UiParts.OnBlue);

        void Add(string text, float size, Material look)
        {
            // Half the line's height is taken before the text and half after, 1.5 times its size
            // in all. The first line, of size 28, is centred at 720 - 21 = 699 and leaves y at
            // 678.
            y -= 0.75f * size;
            canvas.AddText(text, new Vector2(0f, y), size, look);
            y -= 0.75f * size;
        }
    }
}
