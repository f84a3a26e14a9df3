using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>What waits for the player on the main screen begins to play.</summary>
public struct MainSequenceStartedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
