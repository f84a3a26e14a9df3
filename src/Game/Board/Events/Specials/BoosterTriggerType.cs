namespace Tallbrook.Board.Events;

/// <summary>What set a special piece off.</summary>
public enum BoosterTriggerType
{
    Input = 0,
    Damage = 1,
    Other = 2,
}
