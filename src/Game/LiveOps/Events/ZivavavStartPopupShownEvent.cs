using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps.Events;

/// <summary>The player has been introduced to the collecting event, which starts it.</summary>
public struct ZivavavStartPopupShownEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
