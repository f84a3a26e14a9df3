/*
 * The contract for a call directly after the components have updated.
 */
namespace Tallbrook.Framework.Core;

public interface IAfterUpdateSubscriber : ICustomLoopSubscriber
{
    void OnAfterUpdate();
}
