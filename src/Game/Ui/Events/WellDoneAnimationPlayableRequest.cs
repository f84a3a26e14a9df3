using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>Asks the result screen whether rewards may fly to it now.</summary>
public struct WellDoneAnimationPlayableRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsPlayable { get; set; }
}
