namespace Tallbrook.Framework.Render;

public enum MaterialOverrideType
{
    Float = 5,
    Vector = 10,
    Color = 15,
    Texture = 20,
}
