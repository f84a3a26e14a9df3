namespace Tallbrook.Board.PowerUps;

/// <summary>How the player comes by the uses of a power-up.</summary>
public enum PowerUpMode
{
    AlwaysLocked = 1,

    /// <summary>Uses cost nothing.</summary>
    AlwaysAvailable = 5,
    Purchase = 10,

    /// <summary>Destroyed items earn uses.</summary>
    Charge = 15,
}
