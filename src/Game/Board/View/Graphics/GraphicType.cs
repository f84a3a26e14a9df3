namespace Tallbrook.Board.View;

/// <summary>What draws an item.</summary>
public enum GraphicType
{
    None = 0,
    StaticSprite = 1,

    /// <summary>The template's icon.</summary>
    MergeItem = 5,
    SpineMecanim = 10,
    SpriteShape = 20,
    RuleTile = 30,
    Text = 40,

    /// <summary>A scene object made from a template.</summary>
    Prefab = 50,
}
