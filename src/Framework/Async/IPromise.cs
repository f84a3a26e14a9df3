namespace Tallbrook.Framework.Async;

/// <summary>Names an entry of a source, whatever its result is.</summary>
public interface IPromise
{
    PromiseSource? Source { get; }

    PromiseHandle Handle { get; }
}

/// <inheritdoc/>
public interface IPromise<T> : IPromise;
