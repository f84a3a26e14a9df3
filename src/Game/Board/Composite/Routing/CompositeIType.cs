namespace Tallbrook.Board.Composite;

/// <summary>The kinds of obstacles that grow together.</summary>
public enum CompositeIType
{
    NULL = 0,
    Honey = 1,
    Collective = 2,
    Lock = 3,
    Ice = 4,
    Conveyor = 5,
    Cactus = 6,
    Jelly = 7,
    TreasureMap = 8,
}
