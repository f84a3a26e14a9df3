/*
 * An exception thrown from the call is logged, and the remaining subscribers still run.
 */
namespace Tallbrook.Framework.Core;

public interface IBeforeUpdateSubscriber : ICustomLoopSubscriber
{
    void OnBeforeUpdate();
}
