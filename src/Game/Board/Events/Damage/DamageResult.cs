namespace Tallbrook.Board.Events;

/// <summary>How an item answered damage.</summary>
[Flags]
public enum DamageResult
{
    None = 0,
    Received = 1,

    /// <summary>Nothing below the item is damaged.</summary>
    Consumed = 2,

    /// <summary>The hit isn't shown.</summary>
    PreventVfx = 4,
}
