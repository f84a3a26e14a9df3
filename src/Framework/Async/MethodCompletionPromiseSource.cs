namespace Tallbrook.Framework.Async;

/// <summary>The promises of the asynchronous methods that are under way.</summary>
public sealed class MethodCompletionPromiseSource : PromiseSource<byte>
{
    public void CompleteMethodCompletionPromise(PromiseHandle handle) => CompletePromise(handle);
}
