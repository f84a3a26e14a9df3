/*
 * Turns the Invoke of CustomLoop into OnAfterUpdate on the subscriber it is given.
 */
namespace Tallbrook.Framework.Core;

public sealed class AfterUpdateLoop : CustomLoop<IAfterUpdateSubscriber>
{
    protected override void Invoke(IAfterUpdateSubscriber subscriber) => subscriber.OnAfterUpdate();
}
