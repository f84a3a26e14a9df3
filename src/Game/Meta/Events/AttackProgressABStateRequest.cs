using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>Asks whether won levels fill the attack meter.</summary>
public struct AttackProgressABStateRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsProgressEnabled { get; set; }
}
