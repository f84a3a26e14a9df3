using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>Asks how full the attack meter is, with the level that was just won.</summary>
public struct AttackProgressAnimationRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public int ProgressUnclamped { get; set; }

    public int ProgressClamped { get; set; }

    public int MaxProgress { get; set; }
}
