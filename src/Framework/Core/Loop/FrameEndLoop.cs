/*
 * Calls OnFrameEnd on each subscriber when the FrameEnd stage runs its Update.
 */
namespace Tallbrook.Framework.Core;

public sealed class FrameEndLoop : CustomLoop<IFrameEndSubscriber>
{
    protected override void Invoke(IFrameEndSubscriber subscriber) => subscriber.OnFrameEnd();
}
