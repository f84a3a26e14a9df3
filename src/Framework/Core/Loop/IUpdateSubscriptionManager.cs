namespace Tallbrook.Framework.Core;

/// <summary>Where objects that are no components ask to be called once a frame.</summary>
[DefaultBinding(typeof(EngineUpdateSubscriptionManager))]
public interface IUpdateSubscriptionManager
{
    void Subscribe(IBeforeUpdateSubscriber subscriber);

    void Subscribe(IAfterLateUpdateSubscriber subscriber);

    void Unsubscribe(IBeforeUpdateSubscriber subscriber);

    void Unsubscribe(IAfterLateUpdateSubscriber subscriber);
}
