using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A propeller has been made.</summary>
public struct PropellerCreatedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
