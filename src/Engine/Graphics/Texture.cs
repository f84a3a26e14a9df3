using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Graphics;

/// <summary>A picture of straight-alpha RGBA bytes, rows from the bottom up. The device uploads it at its first use.</summary>
public sealed class Texture : EngineObject
{
    public Texture(string name, int width, int height, byte[] pixels, TextureFilter filter = TextureFilter.Smooth, bool isRepeating = false)
    {
        if (pixels.Length != width * height * 4)
            throw new ArgumentException($"{width} x {height} pixels need {width * height * 4} bytes, not {pixels.Length}.", nameof(pixels));
        Name = name;
        Width = width;
        Height = height;
        Pixels = pixels;
        Filter = filter;
        IsRepeating = isRepeating;
    }

    public int Width { get; }

    public int Height { get; }

    public TextureFilter Filter { get; }

    public bool IsRepeating { get; }

    /// <summary>Write here and call <see cref="MarkChanged"/> to change the picture.</summary>
    public byte[] Pixels { get; }

    /// <summary>Grows with every change of the pixels.</summary>
    internal int Version { get; private set; }

    public void MarkChanged() => Version++;
}
