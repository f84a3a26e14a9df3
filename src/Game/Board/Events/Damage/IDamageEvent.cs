using Tallbrook.Board.Model;

namespace Tallbrook.Board.Events;

/// <summary>Damage of any kind on its way to an item.</summary>
public interface IDamageEvent
{
    Item TargetItem { get; }

    int Damage { get; set; }

    /// <summary>The item takes the hit.</summary>
    void SetReceived();
}
