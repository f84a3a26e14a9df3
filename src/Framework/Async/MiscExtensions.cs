/*
 * Disposes an object after a wait; a delay of 0.0001 s or less normally disposes it at once.
 */
namespace Tallbrook.Framework.Async;

public static class MiscExtensions
{
    /// <param name="delay">Seconds of game time.</param>
    public static async Promise DisposeDelayed<T>(this T obj, float delay)
        where T : IDisposable
    {
        await Promise.Wait(delay);
        obj.Dispose();
    }
}
