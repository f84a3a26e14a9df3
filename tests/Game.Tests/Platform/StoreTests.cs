/*
 * Plays the store and attribution services through the local device: data is handed to the
 * attribution receiver, or a review is requested, and the resulting events, errors and launches
 * are checked.
 */
using Tallbrook.Framework.Core;
using Tallbrook.Platform;

namespace Tallbrook.Game.Tests.Platform;

public sealed class StoreTests : IDisposable
{
    private readonly DeviceHost m_host = new();

    public void Dispose() => m_host.Dispose();

    [Fact]
    public void What_attribution_finds_out_comes_back_to_it_as_events()
    {
        LocalServices.LocalAttribution attribution = m_host.Device.Attribution;
        // An empty array is valid JSON but no use as conversion data, so it must log one error and
        // throw nothing.
        attribution.Receiver!.OnConversionDataSuccess("[]");
        Assert.Equal("Failed to parse conversion data", Assert.Single(m_host.Headless.TakeErrors()).Message);
        attribution.Receiver.OnConversionDataSuccess("""{"af_status":"Organic"}""");
        attribution.ReceiveDeepLink(new DeepLinkEventsArgs("{}", DeepLinkStatus.FOUND));
        // Looks at the last two events, since others may come before them.
        Assert.Equal(
            [("mmp_attribution", "_null_", 2), ("af_deep_link", "_null_", 2)],
            attribution.Events.ToArray()[^2..].Select(e => (e.Name, e.Values["event_id"], e.Values.Count)));
        // Six seconds of game time, by which the 32-character id must be saved.
        m_host.Headless.Step(120, 0.05);
        Assert.Equal(32, Config.Get("norbel_appsflyer_id", "").Length);
    }

    [Theory]
    [InlineData(null, 1)]
    [InlineData("NoStore", 0)]
    public void A_review_is_launched_unless_the_request_fails(string? error, int launches)
    {
        m_host.Device.Store.RequestError = error;
        ReviewController.StartReviewRequest();
        m_host.Headless.Step(3);
        // Exactly one of the two happens: a launch without errors, or one error without a launch.
        Assert.Equal((launches, 1 - launches), (m_host.Device.Store.LaunchCount, m_host.Headless.TakeErrors().Count));
    }
}
