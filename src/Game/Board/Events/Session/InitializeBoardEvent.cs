using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>The level's board is to be set up. The first items are placed by the handler of the highest priority.</summary>
public struct InitializeBoardEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
