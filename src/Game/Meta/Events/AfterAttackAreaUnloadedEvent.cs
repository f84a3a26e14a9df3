using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The player has left the opponent's town.</summary>
public struct AfterAttackAreaUnloadedEvent(int successCount) : IEvent
{
    public bool IsConsumed { get; set; }

    /// <summary>The attacks that succeeded.</summary>
    public int SuccessCount { get; } = successCount;
}
