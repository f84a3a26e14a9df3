namespace Tallbrook.Framework.Core;

/// <summary>Hears events of one type. A class may implement it for several.</summary>
public interface IEventHandler<T> : IEventHandlerBase
    where T : IEvent
{
    void OnEventReceived(ref T evt);
}
