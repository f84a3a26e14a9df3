namespace Tallbrook.Engine.Graphics;

/// <summary>Triangles of a <see cref="DrawList"/> that the device draws at once.</summary>
/// <param name="Clip">In pixels of the pass's viewport, from its bottom left; null draws everywhere.</param>
/// <param name="FirstValue">Where the values for the shader's own properties begin in the list.</param>
/// <param name="FirstTexture">Where the shader's textures besides the main one begin in the list.</param>
/// <param name="Area">Around all that it covers, from -1 to 1 in the pass's viewport.</param>
public record struct DrawCall(
    Shader Shader,
    Texture Texture,
    PixelState Pixels,
    Rect? Clip,
    int FirstValue,
    int FirstTexture,
    int FirstIndex,
    int IndexCount,
    Bounds Area);
