/*
 * FrameEndLoop calls this once a frame, for as long as it's subscribed.
 */
namespace Tallbrook.Framework.Core;

public interface IFrameEndSubscriber : ICustomLoopSubscriber
{
    void OnFrameEnd();
}
