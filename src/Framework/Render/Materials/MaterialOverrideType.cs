/*
 * Tags the kind of value in a PropertyOverride, where Texture alone selects a different setter.
 */
namespace Tallbrook.Framework.Render;

public enum MaterialOverrideType
{
    Float = 5,
    Vector = 10,
    Matrix = 12,
    Color = 15,
    Texture = 20,
}
