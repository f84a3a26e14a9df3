namespace Tallbrook.Engine.Graphics;

public enum TextureFilter
{
    /// <summary>Blended, with smaller copies of the picture for smaller sizes.</summary>
    Smooth,

    /// <summary>Hard texels, for textures that hold data.</summary>
    Point,
}
