using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.Meta.Events;

/// <summary>The map of the towns is set up.</summary>
[PublicAPI]
public struct CityManagerSetupEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
