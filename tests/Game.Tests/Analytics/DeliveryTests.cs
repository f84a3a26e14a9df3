/*
 * Sends events over the loopback to a collector in the same process and checks both ends: the
 * files that wait on disk and the names the collector accepted. AnalyticsWorker empties the
 * DispatchQueue folder, the dispatchers retry from Cache, and WebRequest is tried alone over TLS.
 * Sending goes on outside the test's thread, so StepUntil keeps the game running until a result
 * shows. With frameSeconds at 0 it waits without moving game time, while Headless.Step moves the
 * time on which retries depend.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Tallbrook.Analytics;
using Tallbrook.Collector;
using Tallbrook.Game.Tests.Platform;
using Tallbrook.LocalServices;
using WebRequest = Tallbrook.Analytics.WebRequest;

namespace Tallbrook.Game.Tests.Analytics;

public sealed class DeliveryTests : IDisposable
{
    private readonly CollectorServer m_collector = new();
    /// <summary>
    /// Names are added by the server while the test's thread goes on, hence a concurrent queue. It
    /// also keeps the order of arrival.
    /// </summary>
    private readonly ConcurrentQueue<string> m_arrived = new();
    private readonly DeviceHost m_host = new();

    public DeliveryTests()
    {
        m_collector.Accepted += (name, _) => m_arrived.Enqueue(name);
        m_host.Headless.Step(5);
    }

    public void Dispose()
    {
        // The game goes first, so that it does not send to a collector that is already gone.
        m_host.Dispose();
        m_collector.Dispose();
    }

    [Fact]
    public void The_worker_keeps_what_the_collector_does_not_answer_for_and_delivers_it_later_once_and_in_order()
    {
        NorbelAnalytics.SendEvent(new PlayClickAnalyticsEvent());
        NorbelAnalytics.SendEvent(new PlayCancelAnalyticsEvent());
        // The two clicks make four files, because session_start and session_ping are queued ahead
        // of them.
        m_host.StepUntil(() => Files("DispatchQueue").Length == 4);
        string folder = Path.GetDirectoryName(Files("DispatchQueue")[0])!;
        (string Host, CollectorAnswer Answer, int Left)[] runs =
        [
            ("", CollectorAnswer.Ok, 4), ("http://example.invalid", CollectorAnswer.Ok, 4), (m_collector.Host, CollectorAnswer.Error, 4),
            (m_collector.Host, CollectorAnswer.Rubbish, 4), (m_collector.Host, CollectorAnswer.Ok, 0), (m_collector.Host, CollectorAnswer.Ok, 0),
        ];
        // No host, a host that cannot be reached, an error and an unreadable answer each leave all
        // four files. The first Ok empties the folder, and the last run finds nothing to send, so
        // no name may arrive twice. LeastAge is zero because the files have only just been
        // written.
        foreach ((string host, CollectorAnswer answer, int left) in runs)
        {
            using AnalyticsWorker worker = new() { LeastAge = TimeSpan.Zero };
            m_collector.Answer = answer;
            worker.Schedule(folder, host.Length == 0 ? "" : host + "/post_event/", "token");
            m_host.StepUntil(() => worker.Work.IsCompleted, frameSeconds: 0);
            Assert.Equal(left, Directory.GetFiles(folder).Length);
        }

        // The failed runs add no names, since Accepted is raised only for events that were
        // answered with Ok.
        Assert.Equal(["session_start", "session_ping", "play_click", "play_cancel"], m_arrived);
    }

    [Fact]
    public void An_event_that_is_delivered_as_its_file_is_written_is_no_failure()
    {
        AnalyticsManager.Instance.UseDispatcher(new UnityEventDispatcher(AnalyticsManager.Instance));
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventStarted("fair");
        // Waits without stepping the host, so the game's main thread has not yet seen the save
        // complete when the file is deleted.
        Assert.True(SpinWait.SpinUntil(() => Files("Cache").Length > 0, TimeSpan.FromSeconds(30)));
        File.Delete(Assert.Single(Files("Cache")));

        // Waiting for the second file steps the host, which gives the first save's continuation
        // its turn. Two more frames let a late message reach the log.
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventStarted("market");
        m_host.StepUntil(() => Files("Cache").Length > 0, frameSeconds: 0);
        m_host.Headless.Step(2);

        Assert.DoesNotContain(m_host.Headless.Log, entry => entry.Message.Contains("Failed to save", StringComparison.Ordinal));
    }

    [Fact]
    public void The_games_own_dispatcher_retries_after_failures_and_restarts_and_drops_what_is_refused()
    {
        AnalyticsManager manager = AnalyticsManager.Instance;
        manager.CollectorHost = m_collector.Host;
        m_collector.Answer = CollectorAnswer.Error;
        manager.UseDispatcher(new UnityEventDispatcher(manager));
        NorbelAnalytics.SendEvent(new PlayCancelAnalyticsEvent());
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventStarted("fair");
        m_host.Headless.Step(250);
        m_host.StepUntil(() => m_host.Headless.Log.Exists(e => e.Message.StartsWith("AnalyticsManager: Failed to send live_ops_event_started (500)")), frameSeconds: 0);

        // Only one of the two events leaves a file in Cache. A file can exist before its content
        // is written, hence the check of its length.
        m_host.StepUntil(() => Files("Cache") is [string written] && new FileInfo(written).Length > 0, frameSeconds: 0);
        string file = Files("Cache")[0];
        // The good record now lies under an unexpected name and the old name holds text that is no
        // record. The next dispatcher must deliver the first and get rid of the second.
        File.Move(file, Path.Combine(Path.GetDirectoryName(file)!, "renamed.txt"));
        File.WriteAllText(file, new string('x', 40));
        m_collector.Answer = CollectorAnswer.Ok;
        // A new dispatcher knows nothing of the earlier attempts and has only the folder to go by,
        // as after a restart.
        manager.UseDispatcher(new IOSEventDispatcher(manager));
        m_host.Headless.Step(250);
        m_host.StepUntil(() => Files("Cache").Length == 0, frameSeconds: 0);
        Assert.Equal(2, m_host.Headless.TakeErrors().Count);

        // Nok is a refusal, not a failure: the file must go without the event counting as
        // accepted, so live_ops_event_ended is missing from the names below.
        m_collector.Answer = CollectorAnswer.Nok;
        LiveOpsAnalyticsEventHelper.SendLiveOpsEventEnded("fair");
        m_host.StepUntil(() => Files("Cache").Length == 1, frameSeconds: 0);
        m_host.Headless.Step(40);
        m_host.StepUntil(() => m_host.Headless.Log.Exists(e => e.Message.Contains("Received NOK")), frameSeconds: 0);
        m_host.Headless.Step(150);
        Assert.Empty(Files("Cache"));
        Assert.Equal(["live_ops_event_started"], m_arrived);
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 200)]
    public void A_collector_is_spoken_to_only_if_its_certificate_is_trusted(bool isTrusted, int expectedCode)
    {
        using RSA key = RSA.Create(2048);
        using X509Certificate2 made = new CertificateRequest("CN=127.0.0.1", key, HashAlgorithmName.SHA256, RSASignaturePadding.Pkcs1)
            .CreateSelfSigned(DateTimeOffset.UnixEpoch, DateTimeOffset.UnixEpoch.AddYears(200));
        // Windows serves only with a key that was imported.
        using X509Certificate2 certificate = X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pkcs12), null);
        using TcpListener listener = new(IPAddress.Loopback, 0);
        // Port 0 lets the system choose a free one, and LocalEndpoint gives its number only once
        // the listener has started.
        listener.Start();
        using HttpClient trusting = WebRequest.CreateClient(
            new X509ChainPolicy { TrustMode = X509ChainTrustMode.CustomRootTrust, CustomTrustStore = { certificate }, RevocationMode = X509RevocationMode.NoCheck });
        WebRequest request = WebRequest.PostJson($"https://{listener.LocalEndpoint}/post_event/", "{}");
        // Null leaves the request with its default client, which does not know the self-made
        // certificate. The handshake then fails before any answer, hence code 0.
        request.Client = isTrusted ? trusting : null;
        // The server needs a thread of its own, because this one is busy stepping the host until
        // the callback comes.
        _ = Task.Run(ServeAsync, TestContext.Current.CancellationToken);

        RequestResult? answer = null;
        request.Send(result => answer = result);
        m_host.StepUntil(() => answer is not null, frameSeconds: 0);
        Assert.Equal((isTrusted, expectedCode), (answer!.Value.Success, answer.Value.ResponseCode));

        async Task ServeAsync()
        {
            await using SslStream stream = new(new NetworkStream(await listener.AcceptSocketAsync(), ownsSocket: true));
            await stream.AuthenticateAsServerAsync(certificate);
            await stream.WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 0\r\nConnection: close\r\n\r\n"u8.ToArray());
            // Reads until the client closes. Closing a socket with unread data can reset the
            // connection and lose the answer.
            await stream.CopyToAsync(Stream.Null);
        }
    }

    /// <summary>
    /// Throws if the folder does not exist yet, so call it only once the game has made that folder.
    /// </summary>
    private static string[] Files(string folder) => Directory.GetFiles(Path.Combine(AnalyticsManager.Instance.GetRootDirectory(), folder));
}
