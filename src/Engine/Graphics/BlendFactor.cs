namespace Tallbrook.Engine.Graphics;

/// <summary>What a colour is multiplied with before blending. Materials store the values.</summary>
public enum BlendFactor : byte
{
    Zero = 0,
    One = 1,
    SourceAlpha = 5,
    OneMinusSourceAlpha = 10,
}
