namespace Tallbrook.Board.Model.Levels;

/// <summary>Which level of its chain a goal asks for.</summary>
public enum ItemLevel
{
    Any,
    _1,
    _2,
    _3,
    _4,
    _5,
}
