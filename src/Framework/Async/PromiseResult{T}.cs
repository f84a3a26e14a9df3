using System.Diagnostics.CodeAnalysis;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Framework.Async;

/// <summary>
/// Carries a result from the method that ended to the one that awaits it. A result that nobody takes stays until the
/// entry of its promise is used again.
/// </summary>
internal static class PromiseResult<T>
{
    private static readonly Dictionary<(PromiseSource? Source, int Id), (int Version, T Result)> s_results = new(8);

    public static void Add(Promise promise, T result)
    {
        if (s_results.TryGetValue((promise.Source, promise.Handle.Id), out (int Version, T Result) existing)
            && existing.Version == promise.Handle.Version)
        {
            EngineLog.Exception(new InvalidOperationException(
                $"Promise result already exists in {nameof(PromiseResult<>)}. Existing result: {existing.Result}, new result: {result}"));
            return;
        }

        s_results[(promise.Source, promise.Handle.Id)] = (promise.Handle.Version, result);
    }

    public static bool TryConsume(Promise promise, [MaybeNullWhen(false)] out T result)
    {
        if (s_results.TryGetValue((promise.Source, promise.Handle.Id), out (int Version, T Result) found)
            && found.Version == promise.Handle.Version)
        {
            s_results.Remove((promise.Source, promise.Handle.Id));
            result = found.Result;
            return true;
        }

        Log.Exception(new KeyNotFoundException("Expected result value does not exist in PromiseResult"));
        result = default;
        return false;
    }
}
