namespace Tallbrook.Framework.Core;

/// <summary>Hears events that carry no record.</summary>
public interface IEventHandler : IEventHandlerBase
{
    void OnEventReceived();
}
