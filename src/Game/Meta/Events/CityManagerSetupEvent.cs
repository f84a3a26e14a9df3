using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The map of the towns is set up.</summary>
public struct CityManagerSetupEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
