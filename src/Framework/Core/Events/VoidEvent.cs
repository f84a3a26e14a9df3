namespace Tallbrook.Framework.Core;

/// <summary>The type under which a bus keeps the listeners of events without a record.</summary>
public struct VoidEvent : IEvent
{
    public bool IsConsumed { get; set; }
}
