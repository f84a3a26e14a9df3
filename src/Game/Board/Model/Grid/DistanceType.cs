namespace Tallbrook.Board.Model;

/// <summary>The shape of the slots around a centre.</summary>
public enum DistanceType
{
    Manhattan = 0,
    Square = 1,
    Vertical = 2,
    Horizontal = 3,
    Plus = 4,
    Single = 5,
    ThickHorizontal = 6,
    ThickVertical = 7,
    Empty = 8,
}
