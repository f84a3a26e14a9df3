using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A level has been started.</summary>
public struct SessionStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
