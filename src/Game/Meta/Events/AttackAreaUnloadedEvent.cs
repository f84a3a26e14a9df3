/*
 * Carries a shield flag, fixed at construction, to listeners beside the settable consumed mark.
 */
using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The opponent's town has gone.</summary>
[PublicAPI]
public struct AttackAreaUnloadedEvent(bool hasShield) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool HasShield { get; } = hasShield;
}
