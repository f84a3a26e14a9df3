/*
 * Keeps each source in a static field of a generic class, so that every source type has its own
 * slot and finding it takes no lookup table. The dispose callback empties the slot; the next
 * request then makes a new source and registers again.
 */
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Async;

/// <summary>Holds the one source of each kind, made at its first use.</summary>
public static class PromiseSourceFactory
{
    public static TSource GetOrCreate<TSource>()
        where TSource : PromiseSource, new() => Holder<TSource>.Instance ?? Create<TSource>();

    private static TSource Create<TSource>()
        where TSource : PromiseSource, new()
    {
        StaticLifetimeUtility.RegisterDisposeCallback(static () => Holder<TSource>.Instance = null);
        return Holder<TSource>.Instance = new TSource();
    }

    private static class Holder<TSource>
        where TSource : class
    {
        public static TSource? Instance;
    }
}
