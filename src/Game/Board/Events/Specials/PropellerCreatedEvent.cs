using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A propeller has been made.</summary>
[PublicAPI]
public struct PropellerCreatedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
