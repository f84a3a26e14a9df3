/*
 * Lets an object handle scheduled events itself, in place of a delegate.
 */
namespace Tallbrook.Framework.Core;

public interface ITimedEventReceiver
{
    /// <inheritdoc cref="TimedEventDelegate"/>
    void OnTimedEventReceived(ref ScheduledEventData data, long now);
}
