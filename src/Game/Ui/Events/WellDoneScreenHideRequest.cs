using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The result screen is to go.</summary>
public struct WellDoneScreenHideRequest : IEvent
{
    public bool IsConsumed { get; set; }
}
