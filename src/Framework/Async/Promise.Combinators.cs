using Tallbrook.Engine.Platform;

namespace Tallbrook.Framework.Async;

public readonly partial struct Promise
{
    /// <summary>Runs the action several times with a wait between. A failure is logged and ends the series.</summary>
    /// <param name="interval">Seconds of game time.</param>
    public static Promise Repeat(int count, float interval, Action action, bool waitFirst) =>
        Repeat(count, interval, _ => action(), waitFirst);

    /// <param name="action">Gets the number of the run, from 0.</param>
    /// <inheritdoc cref="Repeat(int, float, Action, bool)"/>
    public static Promise Repeat(int count, float interval, Action<int> action, bool waitFirst) =>
        RepeatInternal(count, interval, i =>
        {
            action(i);
            return Resolved();
        }, waitFirst);

    /// <param name="action">Its promise is awaited before the wait begins.</param>
    /// <inheritdoc cref="Repeat(int, float, Action, bool)"/>
    public static Promise Repeat(int count, float interval, Func<Promise> action, bool waitFirst) =>
        RepeatInternal(count, interval, _ => action(), waitFirst);

    /// <summary>Completes when all have.</summary>
    public static async Promise WhenAll(Promise p1, Promise p2)
    {
        p1.MarkAwaited();
        p2.MarkAwaited();
        await p1;
        await p2;
    }

    /// <inheritdoc cref="WhenAll(Promise, Promise)"/>
    public static Promise WhenAll(Promise p1, Promise p2, Promise p3) => WhenAll(WhenAll(p1, p2), p3);

    /// <inheritdoc cref="WhenAll(Promise, Promise)"/>
    public static Promise WhenAll(Promise p1, Promise p2, Promise p3, Promise p4) => WhenAll(WhenAll(p1, p2), WhenAll(p3, p4));

    /// <inheritdoc cref="WhenAll(Promise, Promise)"/>
    public static Promise WhenAll(Promise p1, Promise p2, Promise p3, Promise p4, Promise p5) =>
        WhenAll(WhenAll(p1, p2, p3, p4), p5);

    /// <inheritdoc cref="WhenAll(Promise, Promise)"/>
    public static async Promise WhenAll(Promise[] promises)
    {
        foreach (Promise promise in promises)
            promise.MarkAwaited();
        foreach (Promise promise in promises)
            await promise;
    }

    /// <summary>Asks for the next promise only when the one before has completed, so the works run one after the other.</summary>
    public static async Promise WhenAll(IEnumerable<Promise> promises)
    {
        foreach (Promise promise in promises)
            await promise;
    }

    private static async Promise RepeatInternal(int count, float interval, Func<int, Promise> action, bool waitFirst)
    {
        if (waitFirst)
            await Wait(interval);
        for (int i = 0; i < count; i++)
        {
            try
            {
                await action(i);
            }
            catch (Exception exception)
            {
                EngineLog.Exception(new InvalidOperationException("Exception in Repeat", exception));
                return;
            }

            if (i < count - 1)
                await Wait(interval);
        }
    }
}
