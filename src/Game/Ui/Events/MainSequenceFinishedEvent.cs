using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>Nothing more waits for the player on the main screen.</summary>
public struct MainSequenceFinishedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
