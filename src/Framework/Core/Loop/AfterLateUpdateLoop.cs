/*
 * Turns the Invoke of CustomLoop into OnAfterLateUpdate on the subscriber it is given.
 */
namespace Tallbrook.Framework.Core;

public sealed class AfterLateUpdateLoop : CustomLoop<IAfterLateUpdateSubscriber>
{
    protected override void Invoke(IAfterLateUpdateSubscriber subscriber) => subscriber.OnAfterLateUpdate();
}
