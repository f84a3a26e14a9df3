using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>Asks for the name of the town that is shown.</summary>
public struct GetCurrentCollectionNameRequest : IEvent
{
    public bool IsConsumed { get; set; }

    public string? CityName { get; set; }
}
