namespace Tallbrook.Framework.Async;

/// <summary>Promises that complete when somebody says so.</summary>
public sealed class ManualResolutionPromiseSource : PromiseSource<byte>
{
    public void Resolve<T>(Promise<T> promise, T result)
    {
        PromiseResult<T>.Add(promise, result);
        CompletePromise(promise.Handle);
    }
}
