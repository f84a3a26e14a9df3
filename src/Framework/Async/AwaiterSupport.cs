using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Framework.Async;

public static class AwaiterSupport
{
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
