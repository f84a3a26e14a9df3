/*
 * Measures how long an EventManager takes to send one struct event a million times to ten
 * listeners. The event goes by reference, so the listeners' increments of Visits add up in the one
 * Tick.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Bench;

internal static class EventBench
{
    public static void Run()
    {
        EventManager bus = new();
        for (int i = 0; i < 10; i++)
            bus.AddListener(new Counter());
        Measure.Print("1,000,000 events to 10 listeners", () =>
        {
            Tick tick = new();
            for (int i = 0; i < 1_000_000; i++)
                bus.SendEvent(ref tick);
        });
    }

    private struct Tick : IEvent
    {
        public bool IsConsumed { get; set; }

        public long Visits { get; set; }
    }

    private sealed class Counter : IEventHandler<Tick>
    {
        public void OnEventReceived(ref Tick evt) => evt.Visits++;
    }
}
