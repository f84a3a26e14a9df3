/*
 * Passes the once-a-frame call on to OnBeforeUpdate; the base class keeps the subscribers.
 */
namespace Tallbrook.Framework.Core;

public sealed class BeforeUpdateLoop : CustomLoop<IBeforeUpdateSubscriber>
{
    protected override void Invoke(IBeforeUpdateSubscriber subscriber) => subscriber.OnBeforeUpdate();
}
