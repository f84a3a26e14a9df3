using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Async;

public static class AwaiterSupport
{
    /// <summary>Lets an operation be awaited. It is asked once a frame, without a time limit.</summary>
    public static PromiseAwaiter<bool> GetAwaiter(this IAsyncOperation op) =>
        Promise.WaitUntil(new ContextParams { Context1 = op }, static ctx => ((IAsyncOperation)ctx.Context1!).IsDone, -1f).GetAwaiter();

    /// <summary>
    /// Waits for a load; the result is null after a failure. The request stays the caller's, who releases it.
    /// </summary>
    public static async Promise<T?> ToPromise<T>(this AssetRequest<T> handle)
        where T : EngineObject
    {
        while (handle is { IsValid: true, IsDone: false })
            await Promise.Yield();
        return handle.Result;
    }
}
