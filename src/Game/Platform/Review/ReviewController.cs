/*
 * Asks the store for a rating in two steps, each logged by Report. RequestAsync first requests the
 * flow and goes on to launch it only if Report returns true, because the launch needs the info
 * that the request brought.
 */
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Platform;

public static class ReviewController
{
    /// <summary>Returns at once; nobody waits for the store, and without one nothing happens.</summary>
    public static void StartReviewRequest()
    {
        if (DI.TryResolve<IStoreReview>(out IStoreReview? store))
            RequestAsync(store).Forget();
    }

    private static async Promise RequestAsync(IStoreReview store)
    {
        ReviewResult? request = await store.RequestReviewFlow().ToPromise();
        if (!Report("RequestReviewFlow", request))
            return;
        Log.Message("RequestReviewFlow Success");
        // Report returns false for a null result, so request can't be null here.
        Report("LaunchReviewFlow", await store.LaunchReviewFlow(request!.Info).ToPromise());
    }

    /// <returns>Whether the step went well.</returns>
    private static bool Report(string step, ReviewResult? result)
    {
        Log.Message($"{step} Success: {result?.IsSuccessful ?? false}");
        if (result?.ErrorCode is { } error)
            Log.Exception(new InvalidOperationException($"{step} Error: {error}"));
        return result is { ErrorCode: null };
    }
}
