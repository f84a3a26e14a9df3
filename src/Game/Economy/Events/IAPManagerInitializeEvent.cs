using Tallbrook.Framework.Core;

namespace Tallbrook.Economy.Events;

/// <summary>The shop's catalogue has been read.</summary>
public struct IAPManagerInitializeEvent(bool isInitialized) : IEvent
{
    public bool IsConsumed { get; set; }

    public bool IsInitialized { get; } = isInitialized;
}
