namespace Tallbrook.Board.Model.Levels;

/// <summary>What a slot of the level is.</summary>
public enum LevelShapeEntry
{
    Disabled = 0,
    Enabled = 1,

    /// <summary>Holds nothing, but items fall through it.</summary>
    FallThrough = 2,
}
