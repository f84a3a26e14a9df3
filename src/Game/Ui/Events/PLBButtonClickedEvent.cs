using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The player tapped a special piece in the popup before a level.</summary>
public struct PLBButtonClickedEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
