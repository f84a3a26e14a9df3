namespace Tallbrook.Framework.Render;

/// <summary>One of the eight masks that sprites can write and test apart from each other.</summary>
public enum MaskChannel
{
    _1 = 0,
    _2 = 1,
    _3 = 2,
    _4 = 3,
    _5 = 4,
    _6 = 5,
    _7 = 6,
    _8 = 7,
}
