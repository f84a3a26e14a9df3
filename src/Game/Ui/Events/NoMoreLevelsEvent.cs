using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The player wants to play, but has won every level.</summary>
public struct NoMoreLevelsEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
