/*
 * Starts a review request on each click; OnCreated subscribes, so Button must be set by then.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Platform;

public sealed class RequestReviewButton : Component
{
    public Button Button { get; set; } = null!;

    public void RequestReview() => ReviewController.StartReviewRequest();

    protected override void OnCreated() => Button.Clicked.Add(RequestReview);
}
