using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The result screen is to fade.</summary>
public struct WellDoneScreenFadeOutAnimationRequest : IEvent
{
    public bool IsConsumed { get; set; }
}
