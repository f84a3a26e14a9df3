/*
 * Selects how ConvertFromString reads an override's text; String keeps it unchanged.
 */
namespace Tallbrook.Board.Model.Levels;

public enum OverridableType
{
    Int = 0,
    Float = 1,
    String = 2,
    Bool = 3,
    Vector2 = 4,
    Vector3 = 5,
    Enum = 6,
}
