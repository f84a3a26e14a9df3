/*
 * Lets a plain object be called after the components' late update.
 */
namespace Tallbrook.Framework.Core;

public interface IAfterLateUpdateSubscriber : ICustomLoopSubscriber
{
    void OnAfterLateUpdate();
}
