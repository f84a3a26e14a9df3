/*
 * Draws a Drawing at its baked size and returns the pixels as RGBA bytes with straight alpha. Skia
 * draws into a bitmap with premultiplied alpha, which is copied out whole and then converted in
 * place by Unpremultiply.
 */
using System.Runtime.InteropServices;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Tallbrook.ContentBuilder.Art;

internal static class DrawingRenderer
{
    public static Picture Render(Drawing drawing)
    {
        using SKSvg svg = new();
        using XmlReader reader = drawing.Document.CreateReader();
        SKPicture content = svg.Load(reader) ?? throw new ContentException(drawing.File, "The drawing is empty.");
        using SKBitmap bitmap = new(new SKImageInfo(drawing.Width, drawing.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (SKCanvas canvas = new(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            // The content is in the drawing's own pixels, while the bitmap already has the baked
            // size.
            canvas.Scale(drawing.Scale);
            canvas.DrawPicture(content);
        }

        Picture picture = new(drawing.Width, drawing.Height);
        Marshal.Copy(bitmap.GetPixels(), picture.Pixels, 0, picture.Pixels.Length);
        Unpremultiply(picture.Pixels);
        return picture;
    }

    private static void Unpremultiply(byte[] pixels)
    {
        for (int i = 0; i < pixels.Length; i += 4)
        {
            int alpha = pixels[i + 3];
            // Opaque pixels are the same in both forms, and an alpha of 0 would be divided by.
            if (alpha is 0 or 255)
                continue;
            // Half of alpha is added to round to the nearest: 64 at alpha 128 gives (16320 + 64) /
            // 128 = 128.
            for (int c = i; c < i + 3; c++)
                pixels[c] = (byte)Math.Min(255, ((pixels[c] * 255) + (alpha / 2)) / alpha);
        }
    }
}
