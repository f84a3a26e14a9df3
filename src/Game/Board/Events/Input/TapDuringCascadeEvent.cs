using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The player tapped while a cascade ran.</summary>
[PublicAPI]
public struct TapDuringCascadeEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
