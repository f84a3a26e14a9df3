using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Events;

/// <summary>A special piece fires. The two of a combo don't: they have a <see cref="MatchComboStartedEvent"/> together.</summary>
public struct BoosterTriggeredEvent(Item item, BoosterTriggerType triggerType) : IEvent
{
    public bool IsConsumed { get; set; }

    public Item Item { get; } = item;

    public BoosterTriggerType TriggerType { get; } = triggerType;
}
