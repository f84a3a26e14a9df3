using Tallbrook.Framework.Core;

namespace Tallbrook.App.Events;

/// <summary>Nothing more waits for the player on the main screen.</summary>
public struct MainSequenceFinishedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
