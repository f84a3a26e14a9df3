namespace Tallbrook.Platform;

/// <param name="ErrorCode">Null for none.</param>
/// <param name="Info">What launches the flow that was asked for.</param>
public sealed record ReviewResult(bool IsSuccessful, string? ErrorCode = null, object? Info = null);

/// <summary>The store's way to ask for a rating. Whether the player sees anything is up to the store.</summary>
public interface IStoreReview
{
    Task<ReviewResult> RequestReviewFlow();

    Task<ReviewResult> LaunchReviewFlow(object? info);
}
