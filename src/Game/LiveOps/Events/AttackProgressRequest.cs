using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>Asks how far the attack race has come.</summary>
public struct AttackProgressRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public float CurrentProgress { get; set; }

    public float LastProgress { get; set; }
}
