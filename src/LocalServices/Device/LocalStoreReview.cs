using Tallbrook.Platform;

namespace Tallbrook.LocalServices;

/// <summary>A store that never finds the moment right to ask for a rating.</summary>
public sealed class LocalStoreReview : IStoreReview
{
    /// <summary>What a request ends with, or null.</summary>
    public string? RequestError { get; set; }

    /// <summary>Requests are answered when this ends.</summary>
    public Task Delay { get; set; } = Task.CompletedTask;

    public int LaunchCount { get; private set; }

    public async Task<ReviewResult> RequestReviewFlow()
    {
        await Delay;
        return new ReviewResult(RequestError is null, RequestError);
    }

    public Task<ReviewResult> LaunchReviewFlow(object? info)
    {
        LaunchCount++;
        return Task.FromResult(new ReviewResult(IsSuccessful: true));
    }
}
