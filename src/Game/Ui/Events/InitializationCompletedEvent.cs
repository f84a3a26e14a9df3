using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The board is filled. Sent on the board's bus, then on the global one.</summary>
public struct InitializationCompletedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
