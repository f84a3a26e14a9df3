namespace Tallbrook.Board.Flow;

/// <summary>The character's animator knows these by their numbers.</summary>
public enum TopBarCharacterState
{
    Idle = 0,
    ConfidentDisco = 1,
    ConfidentPropeller3 = 2,
    ConfidentPropeller2 = 3,
    WonNormal = 4,
    LastMovesStart = 5,
    Afraid = 6,
    WonLastMoves = 7,
    Lost = 8,
    AddLives = 9,
}
