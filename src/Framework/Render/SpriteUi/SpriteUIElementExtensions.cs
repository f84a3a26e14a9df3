/*
 * Replaces an element's own alpha through its Color setter; group fading still multiplies it
 * afterwards.
 */
namespace Tallbrook.Framework.Render;

public static class SpriteUIElementExtensions
{
    public static void SetAlpha(this SpriteUIElement element, float alpha) => element.Color = element.Color.WithAlpha(alpha);
}
