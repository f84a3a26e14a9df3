namespace Tallbrook.Framework.Async;

/// <summary>Holds the one source of each kind, made at its first use.</summary>
public static class PromiseSourceFactory
{
    public static TSource GetOrCreate<TSource>()
        where TSource : PromiseSource, new() => Holder<TSource>.Instance ??= new TSource();

    private static class Holder<TSource>
    {
        public static TSource? Instance;
    }
}
