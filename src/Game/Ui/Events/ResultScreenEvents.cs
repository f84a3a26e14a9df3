using Tallbrook.Framework.Core;

namespace Tallbrook.Ui.Events;

/// <summary>The player goes on from the result screen.</summary>
public struct BeforeWellDoneHiddenEvent : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>Asks the result screen whether rewards may fly to it now.</summary>
public struct WellDoneAnimationPlayableRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsPlayable { get; set; }
}

/// <summary>The result screen is to fade.</summary>
public struct WellDoneScreenFadeOutAnimationRequest : IEvent
{
    public bool IsConsumed { get; set; }
}

/// <summary>The result screen is to go.</summary>
public struct WellDoneScreenHideRequest : IEvent
{
    public bool IsConsumed { get; set; }
}
